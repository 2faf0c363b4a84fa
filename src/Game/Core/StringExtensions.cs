/*
 * Turns names in capitals and digits into lower case words joined by underscores.
 */
using System.Text;

namespace Emberhold.Core;

public static class StringExtensions
{
    /// <summary>HeroLevelUp becomes hero_level_up, Stage10Clear stage_10_clear.</summary>
    public static string ToSnakeCase(string name)
    {
        var text = new StringBuilder();
        for (int i = 0; i < name.Length; i++)
        {
            // Each capital after the first character opens a word, so HP gives h_p. A digit does
            // so only from the third character on and after a non-digit: A1 stays a1.
            if (i > 0 && (char.IsUpper(name[i]) || i > 1 && char.IsDigit(name[i]) && !char.IsDigit(name[i - 1])))
                text.Append('_');
            text.Append(char.ToLowerInvariant(name[i]));
        }
        return text.ToString();
    }
}
