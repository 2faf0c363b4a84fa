using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Pets;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>How heroes, eidolons and pets look in lists.</summary>
public static class HeroCards
{
    public static UnitClass ClassOf(int heroId) => DataManager.ConfigData.GetHeroStatsBaseInfo(heroId)?.ClassHero ?? UnitClass.Fighter;
    public static string IconOf(UnitClass role) => $"UnitClassSprite/{(int)role}";

    /// <summary>A hero in the clothes that the player chose.</summary>
    public static string LookOf(int heroId) => BaseUserData.Instance.InventoryUserData.GetHero(heroId)?.Look ?? $"{heroId}";

    public static UnitCard Card(HeroItem hero, string foot = "") =>
        new(LookOf(hero.HeroId), hero.Unlock ? $"{hero.Level}{(hero.LevelTranscend > 0 ? $" <color=#7FE8FF>+{hero.LevelTranscend}" : "")}" : "", hero.LevelPromote, IconOf(ClassOf(hero.HeroId)), foot);

    public static UnitCard Card(EidolonItem eidolon, string foot = "") => new($"{eidolon.ID}", eidolon.Unlock ? $"{eidolon.Level}" : "", eidolon.LevelPromote, IconOf(eidolon.ClassEidolon), foot);

    public static UnitCard Card(PetBaseStats row, PetItem? pet) => new($"{row.Id}", pet == null ? "" : $"{pet.Level}", pet?.Promote ?? 0, IconOf(row.ClassPet));
}

/// <summary>One class or one rarity of many.</summary>
public sealed class HeroFilter
{
    private int role = -1, rarity = -1;

    public bool Passes(UnitClass ofRole, RarityType ofRarity) => (role < 0 || (int)ofRole == role) && (rarity < 0 || (int)ofRarity == rarity);

    public IEnumerable<HeroItem> Of(IEnumerable<HeroItem> heroes) => heroes.Where(hero => Passes(HeroCards.ClassOf(hero.HeroId), hero.RarityType));

    public Tabs Classes(Action<Action?> refresh) => new(role + 1, index =>
    {
        role = index - 1;
        refresh(null);
    }) { { "button/tab_all" }, { "", HeroCards.IconOf(UnitClass.Fighter) }, { "", HeroCards.IconOf(UnitClass.Tanker) }, { "", HeroCards.IconOf(UnitClass.Mage) }, { "", HeroCards.IconOf(UnitClass.Supporter) } };

    public Tabs Rarities(Action<Action?> refresh) => new(rarity + 1, index =>
    {
        rarity = index - 1;
        refresh(null);
    }) { { "button/tab_all" }, { "common/rarity_n" }, { "common/rarity_r" }, { "common/rarity_sr" }, { "common/rarity_ur" } };
}
