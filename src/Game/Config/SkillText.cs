namespace Emberhold.Config;

/// <summary>How numbers are written into the texts of skills.</summary>
public static class SkillText
{
    /// <summary>Placeholders that a skill's text may use.</summary>
    public const int MostValues = 10;

    public static string Value(float value, bool highlight = false)
    {
        var text = value.ToString("#,0.####", Texts.Culture);
        return highlight ? $"<color=#FF4248>{text}</color>" : text;
    }

    /// <summary>
    /// The numbers of all levels for each placeholder, as 10/15/20 with the given level marked;
    /// a number that never changes stands there once, unmarked.
    /// </summary>
    public static string[] Values(int level, IReadOnlyList<SkillData> rows) =>
        [
            .. Enumerable
                .Range(0, MostValues)
                .Select(index =>
                {
                    var plain = rows.Select(row => row.GetSkillDesc(index, -1)).Distinct().ToList();
                    return plain.Count > 1
                        ? string.Join('/', rows.Select(row => row.GetSkillDesc(index, level)))
                        : plain.FirstOrDefault("");
                }),
        ];
}
