/*
 * Defines the steps that turn the value a receiver starts with into the one it applies. The
 * receiver runs its steps in the order of its list, each getting the result of the one before. A
 * step keeps no state between runs, but it looks back at its receiver for the starting source and
 * for whether the result is text for players. Steps report unusable input by throwing, and the
 * receiver catches that.
 */
namespace Ridar;

public sealed partial class TieInReceiver
{
    public enum Operator { Equal = 0, LessThan = 1, LessThanOrEqual = 2, GreaterThan = 3, GreaterThanOrEqual = 4 }

    public enum Operation
    {
        DataSourceValue = 0, Wrap = 1, VexmorObjectToRowSet = 2, RowSetCount = 3, RowSetSum = 4, GetRowFromKey = 5, RowValue = 6, InvertBool = 7,
        RowSetToRow = 8, GameDotMe = 9, GetVexmorObject = 10, TypeSelect = 11, TypeRowValue = 12, RunFunction = 13, TimeUntil = 14, TimeSince = 15,
        TimeToHuman = 16, BoolConditional = 17, IntConditional = 18, MultiplyBy = 19, ConvertToFloat = 20, ConvertToDataSource = 21, ConvertToColor = 22,
        ConvertToTypeRow = 23, ConvertToInt = 24, ConvertToString = 25, ConvertToBool = 26,
    }

    /// <summary>One step from what the source holds to what is shown. Throws where it can't do anything with its input.</summary>
    public sealed class PostProcess
    {
        [Field] Operation _operation;

        /// <summary>What they mean depends on the operation.</summary>
        [Field] string _prop1 = "", _prop2 = "", _prop3 = "";
        /// <summary>
        /// Read only by IntConditional, through Compared.
        /// </summary>
        [Field] Operator _oper1;

        /// <summary>
        /// The receiver sets this just before each run; Wrap and RunFunction read it.
        /// </summary>
        internal TieInReceiver parent { get; set; } = null!;

        /// <summary>
        /// Most operations work on the input alone, but GameDotMe ignores it, and RunFunction takes
        /// its number from a column of the receiver's starting source, however far earlier steps
        /// have moved away from that. ConvertToBool passes a flag through and takes a text as true
        /// unless it is "0", "false" or "False", whereas InvertBool throws on a text that is no
        /// flag. TimeUntil goes below zero once the time has passed.
        /// </summary>
        public object? run(object? input) => _operation switch
        {
            Operation.DataSourceValue => As<TieInDataSource>(input).getObject(_prop1),
            Operation.Wrap => _prop1 + (parent.IsRead ? Shown(input) : Values.Text(input)) + _prop2,
            Operation.VexmorObjectToRowSet => As<VexmorObject>(input).getRowSet(_prop1),
            Operation.RowSetCount => As<VexmorRowSet>(input).count,
            Operation.GetRowFromKey => Game.Me!.getRowSet(_prop1).get(Values.Text(input)),
            Operation.RowValue => input is VexmorRow row ? row.getString(_prop1) : "0",
            Operation.InvertBool => !Flag(input),
            Operation.RowSetToRow => As<VexmorRowSet>(input).get(_prop1),
            Operation.GameDotMe => Game.Me,
            Operation.GetVexmorObject => VexmorAuthorityServer.Singleton.get(Values.Text(input), _prop1),
            Operation.TypeSelect => Ridar.TypeSelect.Select(_prop1, input),
            Operation.TypeRowValue => As<TypeRow>(input).getString(_prop1),
            Operation.RunFunction => Functions.run(Values.Text(input), As<TieInDataSource>(parent.initialValue).getFloat(_prop1, 0)),
            Operation.TimeUntil => Values.Int(input) - ServerTime.Now,
            Operation.TimeSince => ServerTime.Now - Values.Int(input),
            Operation.TimeToHuman => Helpers.TimeToHuman(Values.Int(input)),
            Operation.BoolConditional => input is bool flag ? flag ? _prop1 : _prop2 : throw Not<bool>(input),
            Operation.IntConditional => Compared(Values.Int(Values.Text(input)).CompareTo(Values.Int(_prop1))) is { } met ? met ? _prop2 : _prop3 : input,
            Operation.MultiplyBy => Values.Float(input) * Values.Float(_prop1),
            Operation.ConvertToFloat => Values.Float(input),
            Operation.ConvertToDataSource => input switch
            {
                VexmorRow row => new TieInDataSource(row),
                VexmorRowWrapper wrapper => new TieInDataSource(wrapper),
                TypeRow row => new TieInDataSource(row),
                Map map => new TieInDataSource(map),
                _ => input,
            },
            Operation.ConvertToColor => input is Color ? input : Helpers.stringToColor(Values.Text(input)),
            Operation.ConvertToInt => Values.Int(Values.Text(input)),
            Operation.ConvertToString => Values.Text(input),
            Operation.ConvertToBool => input as bool? ?? Values.Text(input) is not ("0" or "false" or "False"),
            _ => input,
        };

        /// <summary>
        /// Takes the sign of a comparison. With _prop1 "5" and GreaterThanOrEqual, an input of 7
        /// gives order 1, which is met, so _prop2 results; 3 gives -1, so _prop3 does. Null, for an
        /// unknown operator, lets the input through unchanged.
        /// </summary>
        bool? Compared(int order) => _oper1 switch
        {
            Operator.Equal => order == 0,
            Operator.LessThan => order < 0,
            Operator.LessThanOrEqual => order <= 0,
            Operator.GreaterThan => order > 0,
            Operator.GreaterThanOrEqual => order >= 0,
            _ => null,
        };

        /// <summary>
        /// Null fails here just as a wrong type does, so a step never works on a missing object.
        /// </summary>
        static T As<T>(object? input) where T : class => input as T ?? throw Not<T>(input);

        static InvalidCastException Not<T>(object? input) => new($"'{Values.Text(input)}' is no {typeof(T).Name}.");

        /// <summary>
        /// Goes into the receiver's log entry when this step throws.
        /// </summary>
        public override string ToString() => $"{_operation} ({_prop1} {_prop2} {_prop3} {_oper1})";
    }
}
