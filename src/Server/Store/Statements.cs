using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>Statements whose parameters are ?1, ?2 and so on, for what is seldom asked, of any file.</summary>
static class Statements
{
    /// <summary>The first column of the first row; null when there is none.</summary>
    public static object? Ask(this SqliteConnection file, string sql, params ReadOnlySpan<object?> parameters)
    {
        using SqliteCommand command = file.Make(sql, parameters);
        return command.ExecuteScalar() is var value && value is DBNull ? null : value;
    }

    /// <summary>The first column of all rows.</summary>
    public static List<object?> Column(this SqliteConnection file, string sql, params ReadOnlySpan<object?> parameters)
    {
        using SqliteCommand command = file.Make(sql, parameters);
        using SqliteDataReader reader = command.ExecuteReader();
        List<object?> column = [];
        while (reader.Read())
            column.Add(reader.GetValue(0));
        return column;
    }

    public static SqliteCommand Make(this SqliteConnection file, string sql, ReadOnlySpan<object?> parameters)
    {
        SqliteCommand command = file.CreateCommand();
        command.CommandText = sql;
        for (int i = 0; i < parameters.Length; i++)
            command.Parameters.AddWithValue($"?{i + 1}", parameters[i] ?? DBNull.Value);
        return command;
    }
}
