namespace Emberhold.Core;

/// <summary>The languages that a player can choose.</summary>
public enum LanguageType
{
    en = 0,
    vi = 1,
    pt = 2,
    th = 3,
    zh = 4,
    ko = 5,
    ja = 6,
    de = 7,
    it = 8,
    es = 9,
    fr = 10,
    id = 11,
    ru = 12,
    nl = 13,
    tr = 14,
    pl = 15,
    zhTW = 16,
}
