/*
 * Turns the runes that a hero wears into stats and lasting behaviours for the battle. InitBehavior
 * counts the runes of each set, gives the plain stats first and then passes each behaviour's id to
 * Begin, which picks the handling by the type of the table row. Most of these go through passives,
 * which is bound to the hero and to this behaviour's Lifetime, or hang on the hero's events.
 * Effects that have to be renewed are kept in local variables, which the handlers of that one rune
 * set share.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units.Behaviors;
using Emberhold.Units.Heroes;

namespace Emberhold.Units.States;

/// <summary>Brings what a hero's sets of runes do into the battle.</summary>
[Serves(CharacterBehaviorType.RuneBuff, For = typeof(Hero))]
public sealed class HeroRuneBehavior : CharacterBehavior
{
    private Passives passives = null!;

    public override bool InitBehavior(UnitModel model, SceneObject transform)
    {
        base.InitBehavior(model, transform);
        passives = new(OwnerModel, Lifetime);
        var (items, sets) = (Tables.GetData<EquipmentBaseStatConfig>(), Tables.GetData<EquipmentSetConfig>());
        // Runes with id 0 are left out and the rest are counted by set: four of one set and two of
        // another ask for the buffs of 4 and of 2. A set without a config adds nothing.
        var buffs = ((Hero)Owner)
            .Runes.Select(items.GetGearConfig)
            .Where(rune => rune.Key.Id != 0)
            .GroupBy(rune => rune.Key.SetId)
            .SelectMany(set => sets.GetSetConfig(set.Key)?.GetBuffByNumber(set.Count()) ?? [])
            .ToLookup(buff => buff.BuffType == SetBuffType.Behavior);
        // What a set does may follow from the stats that it gives.
        foreach (var buff in buffs[false])
            StatSheet.Strengthen(OwnerModel, new(buff.StatType, buff.BuffValue, buff.ModifyType));
        foreach (var buff in buffs[true])
            Begin(buff.BuffId);
        return true;
    }

    /// <summary>
    /// DealMore and TakeLess get the table's percents as they stand, while the stat effects get
    /// fractions. A row of an unlisted type is logged and skipped, and the other buffs still begin.
    /// </summary>
    private void Begin(int buffId)
    {
        var unit = OwnerModel;
        switch (Tables.GetRuneBuff(buffId))
        {
            case Rune50104BuffDataItem row:
                passives.DealMore(row.DmgBuffPercent);
                break;
            case Rune50204BuffDataItem row:
                passives.TakeLess(row.DmgReducePercent, DamageType.PHYSICS);
                break;
            case Rune50304BuffDataItem row:
                passives.TakeLess(row.DmgReducePercent, DamageType.MAGIC);
                break;
            case Rune50404BuffDataItem row:
                BeginWithShield(row.ShieldPercent);
                break;
            case Rune50504BuffDataItem row:
                unit.OnDealDamage += blow => HitAgain(blow, row.DmgBonusPercent);
                break;
            case Rune50604BuffDataItem row:
                // Two calls, each with its own running effect, so that both penetrations are
                // renewed and ended separately.
                RefreshOnCrit(
                    new(StatType.ArmorPenetration, row.ArmorPen, StatModifyType.TotalBonus),
                    row.Duration,
                    endsWithFight: true
                );
                RefreshOnCrit(
                    new(StatType.MagicPenetration, row.ResPen, StatModifyType.TotalBonus),
                    row.Duration,
                    endsWithFight: true
                );
                break;
            case Rune50704BuffDataItem row:
                BuffStatConfig strength = new(StatType.Damage, row.DmgBuffPercent, StatModifyType.TotalMultiply);
                RefreshOnCrit(strength, row.Duration, endsWithFight: false);
                break;
            case Rune50804BuffDataItem row:
                // Health is compared as a fraction: a trigger of 30 holds at 0.3 and below.
                passives.WhileHealth(
                    health => health <= row.HpTrigger / 100,
                    () =>
                        new StatBuffEffectModel(unit, unit, row.HealBuff / 100, StatType.HealScale, -1, StatModifyType.TotalBonus)
                );
                break;
            case Rune50904BuffDataItem row:
                BlockHitsAgainAndAgain(row);
                break;
            case Rune51004BuffDataItem row:
                ShortenWaitsByKills(row);
                break;
            default:
                Log.Error($"The set of runes {buffId} does nothing yet.", unit);
                break;
        }
    }

    /// <summary>Pets make the heroes hardier after they have come, and all of that counts.</summary>
    private void BeginWithShield(float percent)
    {
        IStatusEffect? shield = null;
        Renew();
        passives.OnFight(Renew);

        void Renew()
        {
            // Shields stack, so the old one has to go first. If MaxHp grows from 1000 to 1200
            // before the fight, 15 percent gives a shield of 180, not 150 and 180 together.
            shield?.Stop();
            shield = passives.Apply(new ShieldEffectModel(OwnerModel, OwnerModel, OwnerModel.MaxHp * percent / 100, -1));
        }
    }

    private void HitAgain(Blow blow, float percent)
    {
        // Only melee and ranged attacks pass the mask; the extra hit made below bears
        // DamageSource.Rune instead.
        if (blow.Target.IsDead || (blow.Source & (DamageSource.FromMeleeAttack | DamageSource.FromRangeAttack)) == 0)
            return;
        // Follows from the hero's Damage and not from the blow: 200 at 30 percent adds 60, however
        // hard the blow was.
        float damage = OwnerModel.GetTotalStatValue(StatType.Damage) * percent / 100;
        var hit = OwnerModel.GetDamageInfo(damage, DamageType.MAGIC, DamageSource.Rune, OwnerModel, blow.Target);
        blow.Target.Interactable?.GetHit(hit);
    }

    private void RefreshOnCrit(BuffStatConfig buff, float seconds, bool endsWithFight)
    {
        // Lives on between crits, so each one hands the last effect to Refresh, and the end of the
        // fight can stop the latest.
        IStatusEffect? running = null;
        OwnerModel.OnCrit += _ => running = passives.Refresh(running, Make);
        if (endsWithFight)
            passives.OnFight(() => { }, () => running?.Stop());

        StatBuffEffectModel Make() =>
            new(OwnerModel, OwnerModel, buff.ValueBuff / 100, buff.StatType, seconds, buff.StatModifyType);
    }

    private void BlockHitsAgainAndAgain(Rune50904BuffDataItem row)
    {
        Lifetime round = new();
        IStatusEffect? block = null;
        // Looks up round only when the behaviour's lifetime ends, so it ends the current round and
        // not the first.
        Lifetime.OnEnd(() => round.End());
        Again(round).Forget();
        passives.OnFight(
            () =>
            {
                // Once round is replaced, nothing could end the earlier loop any more, so this has
                // to come first. The new loop counts its cooldown from the start of the fight.
                round.End();
                Again(round = new()).Forget();
            },
            () => round.End()
        );

        async Task Again(Lifetime until)
        {
            while (true)
            {
                // Blocks stack too: with 1 of 3 hits left over, the unit would otherwise have 4.
                // As block is shared by the rounds, a new round also clears what the last one
                // left.
                block?.Stop();
                block = passives.Apply(
                    new DmgBlockHitCountEffectModel(OwnerModel, OwnerModel, DamageType.ANY, row.HitBlock, row.Cooldown)
                );
                // The loop's way out: when the round ends, its token breaks off the wait and the
                // task with it.
                await Wait.Seconds(row.Cooldown, until.Token);
            }
        }
    }

    /// <summary>Whoever of the side kills somebody near the hero brings his skills closer.</summary>
    private void ShortenWaitsByKills(Rune51004BuffDataItem row)
    {
        passives.ForEachMate(mate =>
        {
            // Taking the handler off first keeps it single if the same mate comes by again;
            // otherwise one kill would count twice.
            mate.OnKillTarget -= OnKill;
            mate.OnKillTarget += OnKill;
        });

        void OnKill(Blow blow)
        {
            // The handler hangs on the mates and may outlast this behaviour, hence the first
            // check. The distance is from the hero to the victim, not to the killer, and a range
            // of 0 or less means anywhere.
            if (Lifetime.IsOver || row.Range > 0 && Vector2.Distance(OwnerModel.PosWorld, blow.Target.PosWorld) > row.Range)
                return;
            passives.Apply(new CooldownReduceEffectModel(OwnerModel, OwnerModel, row.CooldownReduce));
        }
    }
}
