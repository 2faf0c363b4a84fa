using Emberhold.Battles;
using Emberhold.Units.Bullets;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;

namespace Emberhold.Units.Skills;

public abstract partial class CharacterSkillBehavior
{
    /// <summary>So many blows at once keep their size.</summary>
    private const int MostLarge = 2;
    private const float SmallBlow = 0.6f;

    private readonly List<IStatusEffect> kept = [];
    private readonly List<PlayingEffect> blows = [];
    private long struck;

    // --- hits ---

    /// <summary>What the skill's hits say they come from.</summary>
    protected DamageSource Source => (DamageSource)((int)DamageSource.FromSkill_1 << SkillId);

    /// <summary>So many percent of one of the unit's stats.</summary>
    protected float PercentOf(StatType stat, float percent) => OwnerModel.GetTotalStatValue(stat) * percent / 100;

    /// <summary>
    /// A hit of this skill. With a normal attack as a further source it can
    /// be critical, and so it can with a chance of its own: 1 is always.
    /// </summary>
    protected DamageInfo GetDamageInfo(
        float damage,
        CharacterModel? target = null,
        DamageSource also = DamageSource.None,
        DamageType? type = null,
        float? critChance = null
    ) =>
        critChance is { } chance
            ? OwnerModel.GetDamageInfoWithCritChance(
                damage,
                type ?? OwnerModel.DamageType,
                Source | also,
                OwnerModel,
                target,
                chance
            )
            : OwnerModel.GetDamageInfo(damage, type ?? OwnerModel.DamageType, Source | also, OwnerModel, target);

    /// <summary>As often as the unit's normal attacks are critical.</summary>
    protected float CritChance => OwnerModel.GetTotalStatValue(StatType.CritChance);

    /// <summary>Hits with so many percent of the unit's Damage. Answers whether the target lives on.</summary>
    protected bool Hit(CharacterModel target, float percent) => Deal(target, PercentOf(StatType.Damage, percent));

    /// <summary>Hits with exactly so much, before the target's defences. With a normal attack as a further source it can be critical.</summary>
    protected bool Deal(CharacterModel target, float damage, DamageType? type = null, DamageSource also = DamageSource.None)
    {
        target.Interactable?.GetHit(GetDamageInfo(damage, target, also, type));
        // What somebody drew breath for lands harder than a stray spark. But a common foe's blow hides none of our faces.
        if (IsCasting && (OwnerModel.TeamType == TeamType.Ally || OwnerModel is BossModel or EnemyModel { IsBoss: true }))
            Weigh(StatusVfx.Strike(OwnerModel, "blow-{element}", target));
        else
            StatusVfx.Strike(OwnerModel, "hit-{element}", target);
        return !target.IsDead;
    }

    /// <summary>
    /// Blows of the player's own legends shake the ground a little. Where
    /// more than two land at once they are small: they would hide everybody.
    /// </summary>
    private void Weigh(PlayingEffect? blow)
    {
        if (blow == null)
            return;
        if (Time.FrameCount != struck)
            blows.Clear();
        struck = Time.FrameCount;
        blows.Add(blow);
        if (blows.Count > MostLarge)
            foreach (var one in blows)
                one.Owner.Scale = new(Math.Min(one.Owner.Scale.X, SmallBlow));
        else if (
            blows.Count == 1
            && OwnerModel is { TeamType: TeamType.Ally, CharacterType: CharacterType.Hero }
            && Utils.GetRarityHero(OwnerModel.UnitId) == RarityType.Legendary
        )
            CameraController.Instance?.ShakeCamera(0);
    }

    /// <summary>A hit that doesn't count as one of this skill: what answers to its hits stays quiet.</summary>
    protected void Harm(CharacterModel target, float damage, DamageType type, DamageSource source) =>
        target.Interactable?.GetHit(OwnerModel.GetDamageInfo(damage, type, source, OwnerModel, target));

    /// <summary>Hits like a normal attack: it can be critical, and whoever counts attacks counts it.</summary>
    protected bool DealAsAttack(CharacterModel target, float damage, DamageType? type = null)
    {
        var means = OwnerModel.Aim.Type == AttackType.AttackRange ? DamageSource.FromRangeAttack : DamageSource.FromMeleeAttack;
        var hit = GetDamageInfo(damage, target, means, type);
        OwnerModel.EventAttack(new(hit.Damage, hit.DamageType, hit.DamageSource, OwnerModel, target));
        target.Interactable?.GetHit(hit);
        StatusVfx.Strike(OwnerModel, "hit-{element}", target);
        return !target.IsDead;
    }

    /// <summary>
    /// Beats a foe at once, whatever health it has left. Ask first whether it is a
    /// boss. With <see cref="DamageType.KO"/>, who can't be hurt is safe from it.
    /// </summary>
    protected void KnockOut(CharacterModel target, DamageType type = DamageType.INSTANT_KILL)
    {
        PlayVfx("knock-out", target);
        Audio.Play("knock-out");
        target.Interactable?.GetHit(GetDamageInfo(0, target, type: type));
    }

    /// <summary>Hits everybody in a circle with so many percent of the unit's Damage. Those who live on get what follows.</summary>
    protected void HitAll(RangeUnit range, float percent, Action<CharacterModel>? then = null)
    {
        foreach (var target in range.Targets.ToArray())
            if (Hit(target, percent))
                then?.Invoke(target);
    }

    // --- who is where ---

    /// <summary>The heroes of the unit's side who stand.</summary>
    protected IEnumerable<CharacterModel> Heroes => Team.GetAllHeroActive(OwnerModel.TeamType);

    /// <summary>The same with the pets that they called and eidolons.</summary>
    protected IEnumerable<CharacterModel> Friends => Team.GetAllTeamActive(OwnerModel.TeamType);

    /// <summary>The team without the unit itself.</summary>
    protected IEnumerable<CharacterModel> Others => Friends.Where(friend => friend != OwnerModel);

    /// <summary>Whoever has the most Damage first.</summary>
    protected static IEnumerable<CharacterModel> Strongest(IEnumerable<CharacterModel> units) =>
        units.OrderByDescending(unit => unit.GetTotalStatValue(StatType.Damage));

    /// <summary>The heroes of the unit's side, whoever has the smallest share of his health first.</summary>
    protected IEnumerable<CharacterModel> MostHurt => Team.GetListHeroActiveHealthPercent(OwnerModel.TeamType);

    /// <summary>The unit's target, when it can still be hit.</summary>
    protected CharacterModel? LiveTarget => OwnerModel.CurrentTargetedTarget is { IsDead: false } target ? target : null;

    /// <summary>A circle around the unit that knows the foes in it. A charm doesn't turn it: what strikes also then asks <see cref="FoesAt"/>.</summary>
    protected RangeUnit FoesIn(float radius) => new(OwnerModel, radius);

    /// <summary>A circle around the unit that knows its friends, without itself.</summary>
    protected RangeUnit AlliesIn(float radius) => new(OwnerModel, radius, findsAllies: true);

    /// <summary>The foes around a place, as they are now. To a charmed unit those are its friends.</summary>
    protected CharacterModel[] FoesAt(Vector2 place, float radius) =>
        [.. new RangeUnit(OwnerModel, radius) { Place = place, Team = OwnerModel.SearchTargetType }.Targets];

    /// <summary>The same on a straight way from a place, as <see cref="Indicator.Rect"/> shows it.</summary>
    protected CharacterModel[] FoesAlong(Vector2 from, Vector2 way, float width) =>
        [
            .. new RangeUnit(OwnerModel, width / 2)
            {
                Place = from,
                Way = way,
                Team = OwnerModel.SearchTargetType,
            }.Targets,
        ];

    /// <summary>The same before the unit, as wide and far as <see cref="Indicator.Sector"/> and the effects "cone-{element}" show it.</summary>
    protected IEnumerable<CharacterModel> FoesAhead(Vector2 way) =>
        FoesAt(OwnerModel.PosWorld, way.Length())
            .Where(foe => Vector2.Dot((foe.PosWorld - OwnerModel.PosWorld).Direction(), way.Direction()) >= 0.5f);

    // --- shots and what shows ---

    /// <summary>Fires from where the unit's shots start.</summary>
    protected void Shoot(BaseBullet bullet, DamageInfo hit) =>
        bullet.Launch(OwnerModel.OwnerTransform?.Get<ShootComponent>()?.Muzzle ?? OwnerModel.PosWorld, hit);

    /// <summary>Fires at a unit with so many percent of the own unit's Damage.</summary>
    protected void Shoot(BaseBullet bullet, CharacterModel target, float percent) =>
        Shoot(bullet, GetDamageInfo(PercentOf(StatType.Damage, percent), target));

    /// <summary>
    /// Puts it down at a place, aimed at nobody: it strikes everybody there,
    /// even when its maker has fallen, unless a lifetime says otherwise.
    /// </summary>
    protected void Put(BaseBullet bullet, Vector2 place, float percent, Lifetime? until = null)
    {
        bullet.Launch(place, GetDamageInfo(PercentOf(StatType.Damage, percent)));
        until?.OnEnd(bullet.Finish);
    }

    /// <summary>Lets it come down where a unit will be by then, on all who are there.</summary>
    protected static void Drop(StaticObject thing, CharacterModel on, DamageInfo hit) =>
        thing.Launch(on.PlaceIn(thing.DelayTime), hit);

    /// <summary>Directions around one: 0, +1, -1, +2, -2 ... steps aside.</summary>
    protected static IEnumerable<Vector2> Fan(Vector2 ahead, int number, float stepDegrees) =>
        Enumerable
            .Range(0, number)
            .Select(i =>
                Vector2.TransformNormal(
                    ahead,
                    Matrix3x2.CreateRotation((i + 1) / 2 * (i % 2 == 0 ? -1 : 1) * stepDegrees * MathF.PI / 180)
                )
            );

    /// <summary>
    /// On a unit, as large as it is; names may have the unit's {element} in them. It ends by itself,
    /// loops after so many seconds, or when the fight ends for the unit that cast it.
    /// </summary>
    protected PlayingEffect? PlayVfx(string name, CharacterModel on, float seconds = 0)
    {
        var effect = on.VfxParent.Exists() ? StatusVfx.Play(OwnerModel, name, on.VfxParent, 1, seconds) : null;
        return seconds > 0 ? effect.Until(FightLifetime) : effect;
    }

    /// <summary>On the ground. At scale 1 a circle has a radius of 1. What leads somewhere needs the way.</summary>
    protected PlayingEffect? PlayVfx(string name, Vector2 place, float scale = 1, float seconds = 0, Vector2 aim = default) =>
        StatusVfx.Play(OwnerModel, name, place, scale, aim, seconds);

    /// <summary>
    /// Over the whole screen until the cast ends, or what else the
    /// lifetime says: what some outfits of the player's own heroes show.
    /// </summary>
    protected void PlayOverScreen(string name, Lifetime? lifetime = null)
    {
        if (OwnerModel.TeamType != TeamType.Ally)
            return;
        Tell(VfxActionType.Spawn);
        (lifetime ?? CastLifetime).OnEnd(() => Tell(VfxActionType.Remove));

        void Tell(VfxActionType action) => MessageManager.Instance.PublisherGlobal(new VfxBattleUiMessage("", name, action));
    }

    // --- what takes time ---

    /// <summary>Does something so many seconds later, unless the cast has been broken off by then, or what else the lifetime says.</summary>
    protected void After(float seconds, Action action, Lifetime? lifetime = null)
    {
        Run((lifetime ?? CastLifetime).Token).Forget();

        async Task Run(CancellationToken token)
        {
            await Wait.Seconds(seconds, token);
            action();
        }
    }

    /// <summary>Once in a battle the unit doesn't fall, but casts this, free of all that weakened it.</summary>
    /// <param name="againstAll">Even when it is beaten at once, whatever health it had.</param>
    protected void CastInsteadOfFalling(bool againstAll = false) =>
        _ = new LastStand(
            this,
            () => !IsSpent,
            () =>
            {
                IsSpent = true;
                // Some of it bursts when it is taken off, and nobody is saved twice.
                OwnerModel.InRevive = true;
                OwnerModel.ClearAllDebuffEffect();
                OwnerModel.InRevive = false;
                Unit.GetBehavior<CharacterExecuteSkillBehavior>()?.Cancel();
                ExecuteSkill();
            }
        )
        {
            HoldsAgainstAll = againstAll,
        };

    // --- status effects ---

    protected void Heal(CharacterModel target, float amount) => Apply(new HealEffectModel(OwnerModel, target, amount));

    /// <summary>Comes true so many times in a hundred: chances stand in percent in the rows.</summary>
    protected static bool Luck(float percent) => RandomUtils.GetBool(percent / 100);

    // What these make is applied by whoever asks for it. With vfx "" nothing shows.

    /// <summary>A stat raised by so many percent: chances and other shares get that much more, all else is multiplied.</summary>
    protected StatBuffEffectModel Raise(
        CharacterModel target,
        StatType stat,
        float percent,
        float seconds,
        string? vfx = null,
        bool ignoreBlock = false
    )
    {
        var layer = stat.IsPercentValue() ? StatModifyType.TotalBonus : StatModifyType.TotalMultiply;
        return new(OwnerModel, target, percent / 100, stat, seconds, layer) { Vfx = vfx, IgnoreBlock = ignoreBlock };
    }

    /// <summary>A stat raised by a plain amount.</summary>
    protected StatBuffEffectModel RaiseBy(
        CharacterModel target,
        StatType stat,
        float amount,
        float seconds,
        string? vfx = null,
        bool ignoreBlock = false
    ) => new(OwnerModel, target, amount, stat, seconds, StatModifyType.TotalBonus) { Vfx = vfx, IgnoreBlock = ignoreBlock };

    /// <summary>A stat that is so many percent lower.</summary>
    protected StatDebuffEffectModel Lower(
        CharacterModel target,
        StatType stat,
        float percent,
        float seconds,
        string? vfx = null,
        bool ignoreBlock = false
    ) =>
        new(OwnerModel, target, percent / 100, stat, seconds, StatModifyType.TotalMultiply)
        {
            Vfx = vfx,
            IgnoreBlock = ignoreBlock,
        };

    /// <summary>So many percent less harm, of all kinds or one.</summary>
    protected DmgTakenSubEffectModel TakesLess(
        CharacterModel target,
        float percent,
        float seconds,
        DamageType of = DamageType.ANY,
        string? vfx = null,
        bool ignoreBlock = false
    ) => new(OwnerModel, target, of, percent / 100, seconds) { Vfx = vfx, IgnoreBlock = ignoreBlock };

    /// <summary>So many percent more harm.</summary>
    protected DmgTakenAddEffectModel TakesMore(
        CharacterModel target,
        float percent,
        float seconds,
        DamageType of = DamageType.ANY,
        string? vfx = null,
        bool ignoreBlock = false
    ) => new(OwnerModel, target, of, percent / 100, seconds) { Vfx = vfx, IgnoreBlock = ignoreBlock };

    /// <summary>One more mark on a foe, and its whole time again.</summary>
    protected MarkEffect? Mark(CharacterModel foe, MarkType type, float seconds) =>
        OwnerModel.AddMarkEffect(foe, type, null, seconds, "mark", canResetDuration: true);

    /// <summary>Applies an effect, or answers none when the target refuses it. One that ignores blocks can't be kept off by them.</summary>
    protected static IStatusEffect? Apply(StatusEffectModel effect) => effect.TargetModel.Interactable?.GetAffectStatus(effect);

    /// <summary>The same, and the effect ends with <see cref="StopKept"/>, which a cleared room of the labyrinth calls too.</summary>
    protected IStatusEffect? ApplyAndKeep(StatusEffectModel effect)
    {
        kept.RemoveAll(old => old.HasFinished);
        if (Apply(effect) is not { } running)
            return null;
        kept.Add(running);
        return running;
    }

    /// <summary>Makes it walk so many percent slower, unless something holds it back more. The same again gets its time again.</summary>
    protected IStatusEffect? Slow(CharacterModel target, float percent, float seconds)
    {
        SlowEffectModel slow = new(OwnerModel, target, percent / 100, seconds, StatModifyType.TotalMultiply);
        bool isSame = false;
        foreach (var effect in target.StatusEffects)
        {
            if (effect.HasFinished || effect.StatusEffectModel is not SlowEffectModel other)
                continue;
            if (other.SlowValue > slow.SlowValue)
                return null;
            isSame = (other.SenderModel, other.SlowValue, other.Duration) == (OwnerModel, slow.SlowValue, seconds);
        }
        return target.Interactable?.GetSingleAffectStatus(slow, isResetTime: isSame);
    }

    /// <summary>Acts after every so many hits taken, on the foes who stand near; while there are none, it waits for one.</summary>
    protected void AnswerHits(int every, float radius, Action<CharacterModel[]> act)
    {
        int hits = 0;
        OwnerModel.OnTakeDamage += blow =>
        {
            // What only follows from other hits isn't one.
            if (blow.Source.IsAftermath())
                return;
            hits++;
            if (hits < every || FoesAt(OwnerModel.PosWorld, radius) is not [_, ..] foes)
                return;
            hits -= every;
            act(foes);
        };
    }

    protected void StopKept()
    {
        foreach (var effect in kept.ToArray())
            effect.Stop();
        kept.Clear();
    }
}

public static class PlayingEffects
{
    /// <summary>What plays again and again stops then.</summary>
    public static PlayingEffect? Until(this PlayingEffect? effect, Lifetime lifetime)
    {
        if (effect != null)
            lifetime.OnEnd(effect.Stop);
        return effect;
    }
}
