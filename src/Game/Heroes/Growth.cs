using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Pets;
using Emberhold.Shared;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>What one more star costs, and the skill that rises with it.</summary>
/// <param name="Skill">Counted from 0; -1 is none.</param>
public readonly record struct StarStep(int Gold, int Shards, int Skill);

/// <summary>One number of a unit, ready to be shown.</summary>
public readonly record struct StatLine(StatType Stat, bool IsPercent, float Value, string Text);

/// <summary>
/// Raising a hero, an eidolon or a pet: levels for money, stars for
/// shards. Each change answers why it can't be, and then nothing changes.
/// </summary>
public abstract class Growth(int id, FragmentType shard, CharacterType kind)
{
    private static readonly StatType[] MainStats = [StatType.Damage, StatType.Health, StatType.Armor, StatType.Resistance];

    public static Growth Of(int id) =>
        Utils.IsIdEidolon(id) ? new EidolonGrowth(id)
        : Utils.IsIdPet(id) ? new PetGrowth(id)
        : new HeroGrowth(id);

    public int Id => id;
    public abstract string Name { get; }
    public abstract string Tag { get; }
    public virtual string Look => $"{id}";

    /// <summary>What it says when it comes.</summary>
    public string Greeting =>
        Utils.IsIdHero(id) ? LocalizeUtils.GetHeroQuoteStory(id)
        : Utils.IsIdPet(id) ? LocalizeUtils.GetPetQuote(id)
        : LocalizeUtils.GetQuoteEidolon(id);

    public abstract RarityType Rarity { get; }
    public abstract UnitClass Role { get; }
    public abstract bool IsOwned { get; }

    public abstract int Level { get; }
    public abstract int Stars { get; }
    public abstract int MostStars { get; }
    public int LevelCap => Utils.GetEidolonLevelCapByPromote(Stars);
    public bool HasAllStars => Stars >= MostStars;
    public bool IsAtTop => HasAllStars && Level >= LevelCap || LevelPrice.Length == 0;

    /// <summary>What the next level costs; empty where there is none.</summary>
    public abstract (MoneyType Money, int Amount)[] LevelPrice { get; }

    public bool CanPayLevel =>
        Locked(LevelFeature) == null
        && !IsAtTop
        && Level < LevelCap
        && Array.TrueForAll(LevelPrice, price => Player.CurrencyRoamingData.GetMoney(price.Money) >= price.Amount);

    public bool CanPayStar => NoNextStar == null && Player.CurrencyRoamingData.Gold >= NextStar.Gold && Shards >= NextStar.Shards;

    /// <summary>Who makes levels cheaper, and by how much; null where nobody does.</summary>
    public virtual string? Savings => null;

    public StarStep NextStar => StarAfter(Stars);

    /// <summary>What the star after so many costs.</summary>
    public abstract StarStep StarAfter(int stars);

    protected static StarStep StepOf(PromoteConfig step) =>
        new(step.GoldRequire, step.FragmentRequire, step.PromoteType == PromoteType.None ? -1 : step.Value - 1);

    /// <summary>The star that brings a skill; 0 where none does.</summary>
    public int StarOf(int skill) =>
        Enumerable.Range(0, MostStars).FirstOrDefault(stars => StarAfter(stars).Skill == skill, -1) + 1;

    /// <summary>One shard of it.</summary>
    public ResourceDataExtra Shard => new(shard, id, 1);

    public int Shards => Player.InventoryUserData.GetNumberShard(id, shard);

    /// <summary>It isn't here yet, and the shards in the bag are enough to call it.</summary>
    public bool CanJoin => RewardUtils.GetCalls(shard, id) > 0;

    public ResourceDataExtra? Join(out Refusal? why) => RewardUtils.Call(shard, id, out why);

    /// <summary>All its numbers; pets have none of their own.</summary>
    public virtual StatSheet? Sheet => null;

    /// <summary>The numbers that count, as they are or with other stars.</summary>
    public abstract IEnumerable<StatLine> Stats(int? stars = null);

    public abstract IReadOnlyList<Skill> Skills { get; }
    public abstract SkillDataConfig? SkillTable { get; }
    public abstract string SkillName(int skill);
    public abstract string SkillText(int skill, string[] details);

    public string SkillText(int skill, int level) => SkillText(skill, SkillTable?.GetSkillDetails(skill, level) ?? []);

    /// <summary>What analytics call it: "hero", then what was done.</summary>
    protected abstract string LevelSource { get; }
    protected abstract string StarSource { get; }
    protected virtual string StarFirst => "toast_message/need_upgrade_promote";
    protected virtual FeatureType LevelFeature => FeatureType.None;
    protected virtual FeatureType StarFeature => FeatureType.None;

    /// <summary>Both are paid by then.</summary>
    protected abstract void RaiseLevel();

    /// <summary>Answers what comes along with the star.</summary>
    protected abstract IReadOnlyList<ResourceDataExtra> RaiseStars();

    public Refusal? LevelUp()
    {
        if (Locked(LevelFeature) is { } locked)
            return locked;
        if (IsAtTop)
            return "common/max_level";
        var price = LevelPrice;
        if (IfShort(price) is { } isShort)
            return isShort;
        if (Level >= LevelCap)
            return StarFirst;
        Spend(price, LevelSource);
        RaiseLevel();
        Tell(AnalyticsActionType.LevelUp, LevelSource);
        return null;
    }

    /// <summary>Why there is no next star to look at.</summary>
    public Refusal? NoNextStar => Locked(StarFeature) ?? (HasAllStars ? "toast_message/max_promotion" : null);

    /// <summary>Answers what came along with the star; null where there is none.</summary>
    public IReadOnlyList<ResourceDataExtra>? Promote(out Refusal? why)
    {
        var step = NextStar;
        why = NoNextStar ?? IfShort((MoneyType.Gold, step.Gold)) ?? (Shards < step.Shards ? RewardUtils.Missing(Shard) : null);
        if (why != null)
            return null;
        Spend([(MoneyType.Gold, step.Gold)], StarSource);
        Player.InventoryUserData.RemoveShardItem(id, shard, step.Shards);
        if (Skills.ElementAtOrDefault(step.Skill) is { Level: < ConfigStatic.SKILL_LEVEL_MAX } skill)
            skill.Level++;
        var given = RaiseStars();
        Tell(AnalyticsActionType.Promote, "promote");
        return given;
    }

    protected static Refusal? IfShort(params IEnumerable<(MoneyType Money, int Amount)> price) =>
        Refusal.IfShort(price.Select(part => new ResourceData(part.Money, part.Amount)));

    protected static void Spend(IEnumerable<(MoneyType Money, int Amount)> price, string source)
    {
        foreach (var (money, amount) in price)
            RewardUtils.SpentData(money, amount, source);
    }

    protected void Tell(AnalyticsActionType change, string source)
    {
        GameAnalytics.Character(
            id,
            Level,
            Stars,
            Player.InventoryUserData.GetHero(id)?.LevelTranscend ?? 0,
            kind,
            change,
            source
        );
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    protected static IEnumerable<StatLine> Main(StatSheet sheet) =>
        MainStats.Select(stat => new StatLine(
            stat,
            false,
            sheet.GetTotalStatValue(stat),
            Texts.Exact(MathF.Round(sheet.GetTotalStatValue(stat)))
        ));

    private Refusal? Locked(FeatureType feature) => IsOwned ? FeatureUnlockUtils.WhatIsMissing(feature) : "";
}
