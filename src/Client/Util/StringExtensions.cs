using System.Text;

namespace Ridar;

/// <summary>Names from one way of writing to another.</summary>
public static class StringExtensions
{
    extension(string text)
    {
        /// <summary>camelCase becomes camel_case. Of several capitals in a row only the first begins a word.</summary>
        public string CamelToSnake()
        {
            var snake = new StringBuilder();
            bool inCapitals = false;
            foreach (char letter in text)
            {
                if (char.IsUpper(letter) && !inCapitals && snake.Length > 0)
                    snake.Append('_');
                inCapitals = char.IsUpper(letter) && snake.Length > 0;
                snake.Append(char.ToLowerInvariant(letter));
            }
            return snake.ToString();
        }

        /// <summary>"big prize wheel" becomes big_prize_wheel.</summary>
        public string HumanToSnake() => text.Replace(' ', '_').ToLowerInvariant();

        /// <summary>"big prize wheel" becomes BigPrizeWheel.</summary>
        public string HumanToPascal() => string.Concat(text.Split(' ').Select(static word => word.ToUpperFirstLetter()));

        /// <summary>"big prize wheel" becomes bigPrizeWheel.</summary>
        public string HumanToCamel() => text.HumanToPascal().ToLowerFirstLetter();

        public string ToUpperFirstLetter() => text.Length == 0 || char.IsUpper(text[0]) ? text : char.ToUpper(text[0]) + text[1..];

        public string ToLowerFirstLetter() => text.Length == 0 || char.IsLower(text[0]) ? text : char.ToLower(text[0]) + text[1..];

        /// <summary>"|1|2|" becomes 1 and 2. Throws when one of the parts is no number.</summary>
        public int[] ToIntArray(params char[] delims) => Array.ConvertAll(text.Trim(delims).Split(delims), static part => Values.Int(part));

        /// <summary>The text without punctuation and, when asked, without blanks.</summary>
        public string StripPunctuation(bool stripWhiteSpace) => string.Concat(text.Where(c => !char.IsPunctuation(c) && !(stripWhiteSpace && c == ' ')));
    }
}
