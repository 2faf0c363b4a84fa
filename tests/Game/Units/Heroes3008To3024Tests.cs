using Emberhold.Config;
using Emberhold.Config.Skills;
using Emberhold.Units;
using Emberhold.Units.Effects;
using static Emberhold.Tests.Units.SkillField;

namespace Emberhold.Tests.Units;

/// <summary>What is special about each of these heroes.</summary>
public sealed class Heroes3008To3024Tests : IDisposable
{
    private const float Level = 100;

    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    private static DamageSource From(int skill) => (DamageSource)((int)DamageSource.FromSkill_1 << (skill - 1));

    /// <summary>One use against three foes who stand together: all that the text promises, no more. Stats other than Damage are ten times as high.</summary>
    [Theory]
    [InlineData(3008, 1, 9, "TotalBonusAttackPercent", 1)] // three shots through all of them
    [InlineData(3009, 1, 3, "BonusAttackPercent", 1)]
    [InlineData(3009, 4, 3, "BonusAttackPercent", 10)]
    [InlineData(3010, 1, 9, "TotalAttackPercent", 1)]
    [InlineData(3011, 1, 3, "BonusAttackPercent", 10)]
    [InlineData(3011, 3, 3, "BonusAttackArmorPercent", 10)]
    public void OneUseHits(int id, int skill, int hits, string promise, int times)
    {
        var hero = field.Hero(id, skills: [skill], stats: [(StatType.Armor, 10 * Level), (StatType.Resistance, 10 * Level)]);
        foreach (float aside in new[] { 0, 0.2f, -0.2f }) field.Foe(2, aside);
        field.Until(() => hero.IsPlayingSkill);
        field.Host.Run(4);
        var dealt = field.HitsFrom(From(skill));
        float percent = Convert.ToSingle(Row<SkillData>(hero).GetType().GetProperty(promise)!.GetValue(Row<SkillData>(hero)));
        Assert.Equal(hits, dealt.Count);
        Assert.Equal(3 * percent * times, dealt.Sum(hit => hit.Damage), 0.1f);
        Assert.False(hero.IsPlayingSkill);
    }

    [Fact]
    public void LibelloAnswersADodgeBeforeHisOwnTurnAndTiresInAPause()
    {
        var libello = field.Hero(3008, skills: [2, 3], stats: (StatType.MoveSpeed, 0));
        var foe = field.Foe(0.7f);
        var row = Row<Hero3008Skill2Config>(libello);
        field.Until(() => field.Hits.Count == row.StackTrigger);
        Assert.Equal(Math.Min(row.StackTrigger * row.AspPercentPerAttack, row.AspPercentLimit) / 100, libello.GetTotalStatValue(StatType.AttackSpeed) - 1, 0.011f);
        libello.EventDodge(1, DamageType.DIRECT, DamageSource.FromMeleeAttack, foe, libello);
        field.Until(() => field.Hits.Count == row.StackTrigger + 2);
        Assert.Equal([DamageSource.FromSkill_3, DamageSource.FromSkill_2], field.Hits.Skip(row.StackTrigger).Select(hit => hit.Source));
        foe.Character!.SetPositionUnit(new(30, 0));
        field.Host.Run(row.ExpireTime + 0.5f);
        Assert.Equal(1, libello.GetTotalStatValue(StatType.AttackSpeed));
    }

    [Fact]
    public void MatroyaIsCuriousAboutThoseWhomSheOpened()
    {
        var matroya = field.Hero(3009, skills: [2], stats: [(StatType.AttackMeleeRange, 0)]);
        CharacterModel[] foes = [field.Foe(3), field.Foe(4), field.Foe(5)];
        var row = Row<Hero3009Skill2Config>(matroya);
        foes[2].StartGettingBlockDebuff();
        field.Host.Run(0.1f);
        foreach (var foe in foes.Concat(foes)) Strike(foe, 1, matroya);
        field.Host.Run(0.1f);
        Assert.Equal(2 * row.BuffAtkPercent / 100, matroya.GetTotalStatValue(StatType.CritChance), 0.0001f);
        field.Host.Run(row.ReduceDuration);
        Assert.Equal(0, matroya.GetTotalStatValue(StatType.CritChance));
    }

    [Fact]
    public void ADollForEachHitComesOutOfWhoFalls()
    {
        var matroya = field.Hero(3009, skills: [4], stats: [(StatType.Resistance, 1)]);
        CharacterModel marked = field.Foe(3), beside = field.Foe(4.2f);
        var row = Row<Hero3009Skill4Config>(matroya);
        field.Until(() => marked.HasMarkEffect(MarkType.Mark3009Skill4));
        matroya.SkillModels![0].CurrentCooldown = 0;
        field.Until(() => marked.StatusEffects.Count(effect => effect is MarkEffect) == 2);
        field.Hits.Clear();
        Strike(marked, 1e6f);
        Assert.Equal([row.ImpactDmgPercent, row.ImpactDmgPercent], field.HitsFrom(From(4)).Where(hit => hit.Target == beside).Select(hit => hit.Damage));
    }

    [Theory]
    [InlineData(false, 0.5f, true)]
    [InlineData(false, 1.5f, false)]
    [InlineData(true, 0.5f, true)]
    [InlineData(true, 1.5f, false)]
    public void MorrowIsOnTimeForThoseWhoseTimeHasCome(bool isBoss, float ofThreshold, bool isBeaten)
    {
        var morrow = field.Hero(3010, skills: [1], stats: (StatType.Damage, 1));
        var foe = field.Foe(2, isBoss: isBoss);
        var row = Row<Hero3010Skill1Config>(morrow);
        foe.SetCurrentHp(foe.MaxHp * (isBoss ? row.ExecuteBossHp : row.ExecuteMinionHp) / 100 * ofThreshold, DamageSource.FromCheat);
        field.Until(() => morrow.IsPlayingSkill);
        field.Host.Run(2);
        Assert.Equal(isBeaten, foe.IsDead);
    }

    [Fact]
    public void ACircleIsWorthSomethingOnlyInside()
    {
        var morrow = field.Hero(3010, skills: [2], stats: (StatType.MoveSpeed, 0));
        field.Foe(0.7f);
        var row = Row<Hero3010Skill2Config>(morrow);
        field.Until(() => morrow.GetTotalStatValue(StatType.Damage) > 100);
        Assert.Equal(100 + row.BonusAttackPercent, morrow.GetTotalStatValue(StatType.Damage), 0.01f);
        morrow.Character!.SetPositionUnit(new(-5, 0));
        field.Host.Run(0.1f);
        Assert.Equal(100, morrow.GetTotalStatValue(StatType.Damage));
        morrow.Character.SetPositionUnit(default);
        field.Host.Run(0.1f);
        Assert.True(morrow.GetTotalStatValue(StatType.Damage) > 100);
        field.Host.Run(row.Duration);
        Assert.Equal(100, morrow.GetTotalStatValue(StatType.Damage));
    }

    [Fact]
    public void GeodasCrystalsBreakUnderWhoeverStrikesThem()
    {
        var (geoda, friend) = (field.Hero(3011, skills: [1], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(0, 1), [], (StatType.MoveSpeed, 0)));
        var foe = field.Foe(3);
        var row = Row<Hero3011Skill1Config>(geoda);
        field.Until(() => foe.HasMarkEffect(MarkType.Mark3011Skill1));
        field.Hits.Clear();
        for (int i = 1; i <= row.MarkTrigger; i++)
        {
            Assert.Empty(field.HitsFrom(From(1)));
            Strike(foe, 1, friend, DamageSource.FromPoison);
            Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        }
        Assert.Equal(10 * row.ImpactDamagePercent, Assert.Single(field.HitsFrom(From(1))).Damage, 0.01f);
        Assert.False(foe.HasMarkEffect(MarkType.Mark3011Skill1));
    }

    [Fact]
    public void ArroyaHangsOnOnceInAWhile()
    {
        var arroya = field.Hero(3012, skills: [2]);
        var foe = field.Foe(20);
        var row = Row<Hero3012Skill2Config>(arroya);
        field.Host.Run(0.1f);
        Strike(arroya, 1, foe, type: DamageType.INSTANT_KILL);
        Strike(arroya, 1e6f, foe);
        Assert.Equal((1f, 100 + row.BuffAtkPercent), (arroya.CurrentHp, MathF.Round(arroya.GetTotalStatValue(StatType.Damage), 2)));
        field.Host.Run(row.Duration + 0.1f);
        Strike(arroya, 1e6f, foe);
        Assert.True(arroya.IsDead);
    }

    [Fact]
    public void ArroyasOtherBowShootsThreeBoltsAndLastsLonger()
    {
        var arroya = field.Hero(3012, skills: [1], stats: [(StatType.AttackMeleeRange, 0), (StatType.AttackRange, 8), (StatType.MoveSpeed, 0)]);
        field.Foe(3);
        var row = Row<Hero3012Skill1Config>(arroya);
        field.Until(() => field.Hits.Count >= row.NumberBullet);
        Assert.All(field.Hits, hit => Assert.Equal((DamageSource.FromRangeAttack | From(1), row.BonusAttackHpPercent), (hit.Source, MathF.Round(hit.Damage, 2))));
        field.Host.Run(row.Duration + row.DurationExtendLimit + 1);
        Assert.Equal(100, field.Hits[^1].Damage);
    }

    [Fact]
    public void ArroyaSettlesHerListAllAtOnce()
    {
        var arroya = field.Hero(3012, skills: [4], stats: (StatType.AttackMeleeRange, 0));
        var foe = field.Foe(3);
        var row = Row<Hero3012Skill4Config>(arroya);
        field.Host.Run(0.1f);
        for (int i = 0; i < 3; i++) Strike(foe, 1, arroya);
        field.Host.Run(row.ImpactTriggerTime + 0.1f);
        Assert.Equal(3 * row.ImpactTriggerDamagePercent, Assert.Single(field.HitsFrom(From(4))).Damage, 0.01f);
        Strike(foe, 1, arroya);
        Assert.False(foe.HasMarkEffect(MarkType.Mark3012Skill4));
        field.Host.Run(row.TargetCooldown);
        Strike(foe, 1, arroya);
        Assert.True(foe.HasMarkEffect(MarkType.Mark3012Skill4));
    }

    [Fact]
    public void HennaWakesOneEvenWhenSheFallsMeanwhile()
    {
        var (henna, friend) = (field.Hero(3013, skills: [3], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(20, 0), []));
        var foe = field.Foe(1);
        var row = Row<Hero3013Skill3Config>(henna);
        field.Host.Run(1);
        Assert.False(henna.IsPlayingSkill);
        Strike(friend, 1e6f, foe);
        field.Until(() => friend.InRevive);
        Strike(henna, 1e6f, foe);
        field.Host.Run(2.1f);
        Assert.Equal((false, friend.MaxHp, 100 + row.BonusAtkPercent), (friend.IsDead, friend.CurrentHp, MathF.Round(friend.GetTotalStatValue(StatType.Damage), 2)));
        Assert.True(friend.PosWorld.Length() < 7);
    }

    [Fact]
    public void NobodyNapsWhileHennaCounts()
    {
        var (henna, friend) = (field.Hero(3013, skills: [1], stats: (StatType.MoveSpeed, 0)), field.Hero(5, new(0, 1), []));
        var foe = field.Foe(1);
        var row = Row<Hero3013Skill1Config>(henna);
        field.Until(() => friend.IsImmortal);
        Strike(friend, 1e6f, foe);
        Assert.Equal(friend.MaxHp, friend.CurrentHp);
        field.Hits.Clear();
        Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        Assert.Equal([row.BonusAttackPercent, 1], field.Hits.Select(hit => hit.Damage));
        field.Host.Run(row.Duration + 0.1f);
        field.Hits.Clear();
        Strike(foe, 1, friend, DamageSource.FromMeleeAttack);
        Assert.Single(field.Hits);
    }
}
