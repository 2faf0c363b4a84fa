using System.Numerics;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Units;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

/// <summary>What nobody should see anybody do, at least not for long.</summary>
internal enum Fault
{
    LosesSkill,
    ReachesNobody,
    StandsIdle,
    WaitsOutOfReach,
    RunsOnTheSpot,
    IsPushed,
    RunsBackwards,
    TurnsToAndFro,
    IsLeftBehind,
    IsHidden,
    IsInHeap,
}

/// <summary>
/// Watches everybody on the field, frame by frame. Whoever pauses a film of a fight at any
/// moment should see that all of them know what they are doing; this notes who doesn't.
/// </summary>
/// <param name="told">Hears of each fault: what, who, for how long, and where.</param>
internal sealed class Manners(Action<string> told)
{
    private const float Sight = 5,
        FarAway = 8,
        AtOnce = 1,
        Late = 6;

    /// <summary>How long a shot flies at most, or a thing falls.</summary>
    private const float Flight = 1;

    /// <summary>
    /// What is forgiven, in seconds or, for who is pushed, in metres; and how often the rest may be
    /// seen: skills in a hundred casts, who is left behind or hidden in a hundred seconds, all others in a minute.
    /// </summary>
    private static readonly Dictionary<Fault, (string Name, float Forgiven, float Most)> Faults = new()
    {
        [Fault.LosesSkill] = ("skills that never strike, of 100", 0, 1),
        [Fault.ReachesNobody] = ("skills that reach nobody, of 100", 0, 5),
        [Fault.StandsIdle] = ("stands while friends fight", 0.5f, 0.1f),
        [Fault.WaitsOutOfReach] = ("waits before a foe", 0.5f, 0.1f),
        [Fault.RunsOnTheSpot] = ("runs on the spot", 0.2f, 0.1f),
        [Fault.IsPushed] = ("is pushed along", 0.6f, 0.1f),
        [Fault.RunsBackwards] = ("runs backwards", 0.3f, 0.1f),
        [Fault.TurnsToAndFro] = ("turns to and fro", 0, 1),
        [Fault.IsLeftBehind] = ("left behind, % of the time", 0, 0.5f),
        [Fault.IsHidden] = ("hidden by a hero, % of the time", 0, 1.5f),
        [Fault.IsInHeap] = ("foes hidden by foes, % of the time", 0, 4),
    };

    private readonly Dictionary<CharacterModel, Watched> field = [];
    private readonly Dictionary<IStatusEffect, float> effects = [];
    private readonly Dictionary<string, Record> kinds = [];
    private readonly Record[] all = [new(), new()];
    private string battle = "";
    private bool isSteered;
    private float now;

    private sealed class Record
    {
        private readonly int[] times = new int[Faults.Count];
        private readonly float[] sums = new float[Faults.Count];
        public float Seconds,
            SecondsInTeam,
            SecondsAsFoe;
        public int Casts;

        public float this[Fault fault] =>
            fault switch
            {
                Fault.LosesSkill or Fault.ReachesNobody => 100f * times[(int)fault] / Math.Max(Casts, 1),
                Fault.IsLeftBehind or Fault.IsHidden => 100 * sums[(int)fault] / Math.Max(SecondsInTeam, 1),
                Fault.IsInHeap => 100 * sums[(int)fault] / Math.Max(SecondsAsFoe, 1),
                _ => times[(int)fault] * 60 / Seconds,
            };

        public bool StandsOut(Fault fault) => times[(int)fault] > 1 && this[fault] > Faults[fault].Most;

        public void Add(Fault fault, float much)
        {
            times[(int)fault]++;
            sums[(int)fault] += much;
        }
    }

    private sealed class Cast(int skill, float begun, Watched? aim, bool isFirst)
    {
        public int Skill => skill;
        public float Begun => begun;

        /// <summary>Whom its unit looked at when it began.</summary>
        public Watched? Aim => aim;
        public bool IsFirst => isFirst;
        public float StruckAt = -1;
        public bool HasStruck => StruckAt >= 0;
        public bool HasReached,
            IsStopped,
            IsOver;
    }

    private sealed class Watched(CharacterModel unit)
    {
        public CharacterModel Unit => unit;
        public readonly string Name = NameOf(unit);
        public readonly float[] For = new float[Faults.Count];
        public readonly List<Cast> Casts = [];
        public Vector2 At = unit.PosWorld,
            Stand = unit.PosWorld;
        public bool FacesRight = unit.FaceRight;
        public float TurnedAt = -AtOnce,
            BlowAt = -1,
            StruckAt = -1,
            FellAt = -1;
        public bool HasCast;
        public readonly Queue<(float At, Vector2 Place)> Ran = [];
    }

    public void Begin(string battle, bool isSteered) => (this.battle, this.isSteered, now) = (battle, isSteered, 0);

    public void Look(float seconds)
    {
        if (Battle.GameState != GameState.Playing)
            return;
        foreach (var character in FieldUnits.Instance.All)
            if (character.CharacterModel is { IsDead: false, CharacterType: not CharacterType.Dummy } unit)
                Look(field.TryGetValue(unit, out var known) ? known : Meet(unit), seconds);
        foreach (var character in FieldUnits.Instance.All)
            LookAtEffects(character.CharacterModel);
        // What comes next happens in the frame that is looked at next.
        now += seconds;
    }

    public void End()
    {
        foreach (var one in field.Values)
        {
            foreach (var fault in Faults.Keys)
                Hold(one, fault, false, 0);
            // What has just begun can't be judged.
            foreach (var cast in one.Casts.FindAll(cast => cast.IsOver && now - cast.Begun > Late))
                Judge(one, cast);
        }
        field.Clear();
        effects.Clear();
    }

    /// <summary>Called helpers bear the number of their master.</summary>
    private static string NameOf(CharacterModel unit) => unit is HeroPetModel ? unit.Character!.GetType().Name : $"{unit.UnitId}";

    private Record Of(Watched one) => kinds.TryGetValue(one.Name, out var record) ? record : kinds[one.Name] = new();

    // --- skills ---

    private Watched Meet(CharacterModel unit)
    {
        // Whoever comes while a friend casts was called by him.
        foreach (var friend in field.Values)
            if (friend.Unit.TeamType == unit.TeamType)
                Reach(friend, cast => !cast.IsOver);
        Watched one = field[unit] = new(unit);
        unit.OnExecuteSkill += skill =>
        {
            if (
                unit.Character?.GetListAllSkill()?.FirstOrDefault(known => known.SkillId == skill)?.SkillType == SkillType.Passive
            )
                return;
            if (one.Casts.Find(cast => cast.Skill == skill) is { } last)
                Judge(one, last);
            one.Casts.Add(
                new(skill, now, unit.CurrentTargetedTarget is { } foe ? field.GetValueOrDefault(foe) : null, !one.HasCast)
            );
            one.HasCast = true;
        };
        unit.DeathEvent += _ => one.FellAt = now;
        unit.SkillCancellationEvent += skill =>
            one.Casts.Find(cast => cast.Skill == skill)?.IsStopped =
                unit.IsDead || unit.IsInHardCcStatus || unit.IsSilenced || unit.IsMoving || !Battle.UnitsAct;
        unit.PlaySkillCompleteEvent += skill => one.Casts.Find(cast => cast.Skill == skill)?.IsOver = true;
        unit.Character?.Owner.GetInChildren<FigurePlayer>()?.Happened += (cue, _) =>
        {
            if (
                one.Casts.FindLast(cast => !cast.IsOver) is not { } cast
                || unit.Character?.Animation?.GetAnimationNameCurrent().EndsWith(cue) != true
            )
                return;
            cast.StruckAt = one.StruckAt = now;
            cast.HasReached |= IsInVain(unit, cast.IsFirst);
        };
        unit.OnGetAttacked += blow =>
        {
            if (blow.Attacker == null || !field.TryGetValue(blow.Attacker, out var attacker))
                return;
            if (blow.Source.IsAttack())
                attacker.BlowAt = now;
            Reach(attacker, cast => ((int)blow.Source & (int)DamageSource.FromSkill_1 << cast.Skill) != 0);
        };
        return one;
    }

    private static void Reach(Watched one, Predicate<Cast> which)
    {
        foreach (var cast in one.Casts)
            cast.HasReached |= which(cast);
    }

    /// <summary>
    /// Whoever sends somebody an effect, new or renewed, has reached him, unless it came
    /// with a plain blow. What called helpers do is their master's deed, and ending an effect helps too.
    /// </summary>
    private void LookAtEffects(CharacterModel unit)
    {
        foreach (var effect in unit.StatusEffects)
        {
            float left =
                effect.HasFinished ? 0
                : effect is StatusEffect { RemainDuration: > 0 and var seconds } ? seconds
                : float.PositiveInfinity;
            bool isKnown = effects.TryGetValue(effect, out float before);
            effects[effect] = left;
            var sender = effect.StatusEffectModel.SenderModel;
            foreach (var one in field.Values)
                if (
                    isKnown && left <= before
                        ? effect.HasFinished && before > AtOnce / 10 && one.StruckAt == now
                        : one.BlowAt != now && (one.Unit == sender || one.Unit is HeroPetModel pet && pet.OwnerModel == sender)
                )
                    Reach(one, _ => true);
        }
    }

    private void Judge(Watched one, Cast cast)
    {
        one.Casts.Remove(cast);
        Of(one).Casts++;
        all[isSteered ? 1 : 0].Casts++;
        // Others may beat him while the blow or the shot is on its way.
        cast.HasReached |=
            cast.HasStruck && cast.Aim is { } aim && aim.FellAt >= cast.Begun && aim.FellAt < cast.StruckAt + Flight;
        if (!cast.HasReached && !cast.IsStopped)
            Note(one, cast.HasStruck ? Fault.ReachesNobody : Fault.LosesSkill, cast.Skill + 1, now - cast.Begun);
    }

    /// <summary>Some are meant to cast also where nobody feels it or has a use for it.</summary>
    private static bool IsInVain(CharacterModel unit, bool isFirst)
    {
        return unit.UnitId switch
            {
                9825 => Lacks(UnitClass.Supporter),
                9826 => Lacks(UnitClass.Mage),
                2012 or 9831 or 9832 => Lacks(UnitClass.Fighter),
                // Nothing freezes a boss.
                9829 => unit.CurrentTargetedTarget is BossModel,
                // Two heal before anybody is hurt, and one startles whoever comes into sight.
                1008 or 1010 or 10014 => isFirst,
                _ => false,
            }
            // In some towers nobody feels magic, in others no steel.
            || unit.TeamType == TeamType.Ally && unit.DamageType == Battle.Mode.Unfelt;

        bool Lacks(UnitClass kind) => Team.GetAllHeroActive(unit.TeamType).All(hero => hero.ClassHero != kind);
    }

    // --- standing and walking ---

    private void Look(Watched one, float seconds)
    {
        var unit = one.Unit;
        var (place, step) = (unit.PosWorld, unit.PosWorld - one.At);
        one.At = place;
        bool isOurs = unit is HeroModel { TeamType: TeamType.Ally },
            isFoe = unit is EnemyModel;
        foreach (var record in new[] { Of(one), all[isSteered ? 1 : 0] })
        {
            record.Seconds += seconds;
            record.SecondsInTeam += isOurs ? seconds : 0;
            record.SecondsAsFoe += isFoe ? seconds : 0;
        }
        if (unit.Character!.Form != null)
            Reach(one, _ => true);

        bool isFree = unit is { IsPlayingSkill: false, IsInHardCcStatus: false, IsOutOfReach: false, InRevive: false },
            stands = isFree && !unit.IsMoving && !unit.IsPathNavMoving,
            hasFoe = unit.CurrentTargetedTarget is { IsDead: false };
        Hold(one, Fault.StandsIdle, stands && !hasFoe && unit is not PetModel && SeesFriendFight(unit), seconds);
        Hold(
            one,
            Fault.WaitsOutOfReach,
            stands
                && hasFoe
                && unit is { IsReadyToAttack: true, IsInAttack: false, IsInAttackLockedStatus: false } and not PetModel,
            seconds
        );

        string clip = unit.Character.Animation?.GetAnimationNameCurrent() ?? "";
        bool runs = isFree && clip.StartsWith("run");
        // Over a second: whoever trembles before a corner moves in each frame.
        if (!runs)
            one.Ran.Clear();
        else
            one.Ran.Enqueue((now, place));
        while (one.Ran.Count > 0 && now - one.Ran.Peek().At > AtOnce)
            one.Ran.Dequeue();
        bool getsNowhere =
            one.Ran.TryPeek(out var then) && now - then.At > 0.9f * AtOnce && Vector2.Distance(then.Place, place) < 0.5f;
        float speed = step.Length() / seconds;
        var ahead =
            clip == "run_90" ? Vector2.UnitY
            : clip == "run_270" ? -Vector2.UnitY
            : new(unit.FaceRight ? 1 : -1, 0);
        Hold(one, Fault.RunsOnTheSpot, runs && (speed < 0.1f * unit.WalkSpeed || getsNowhere), seconds);
        Hold(one, Fault.RunsBackwards, runs && speed > 0.5f && Vector2.Dot(step.Direction(), ahead) < -0.5f, seconds);

        // Whoever leaps, is thrown or walks isn't pushed, nor who is put somewhere else.
        ref float pushed = ref one.For[(int)Fault.IsPushed];
        if (stands && step.Length() < AtOnce && (hasFoe || unit is HeroModel { TargetResources: not null }))
            pushed = Math.Max(pushed, Vector2.Distance(place, one.Stand));
        else
        {
            Hold(one, Fault.IsPushed, false, 0);
            one.Stand = place;
        }

        if (unit.FaceRight != one.FacesRight)
        {
            // Some skills leap from one side to the other.
            if (now - one.TurnedAt < AtOnce && isFree)
                Note(one, Fault.TurnsToAndFro, now - one.TurnedAt, 0);
            (one.FacesRight, one.TurnedAt) = (unit.FaceRight, now);
        }
        // Where two teams meet, everybody goes where his foe is.
        bool isFar = !Battle.ModeCanAutoPlay && Team.Leader is { } leader && Vector2.Distance(leader.PosWorld, place) > FarAway;
        Hold(one, Fault.IsLeftBehind, isOurs && isFar, seconds);
        Hold(one, Fault.IsHidden, isOurs && IsHidden(unit), seconds);
        Hold(one, Fault.IsInHeap, isFoe && IsHidden(unit), seconds);
    }

    /// <summary>Behind another hero, or another foe: nothing is seen of its face.</summary>
    private static bool IsHidden(CharacterModel unit) =>
        FieldUnits.Instance.All.Exists(other =>
            other.CharacterModel is { IsDead: false } and (HeroModel or EnemyModel)
            && other.CharacterModel != unit
            && other.CharacterModel.TeamType == unit.TeamType
            && other.Hides(unit.Character!, unit.PosWorld - other.CharacterModel.PosWorld)
        );

    private static bool SeesFriendFight(CharacterModel unit) =>
        FieldUnits.Instance.All.Exists(other =>
            other.CharacterModel is { IsDead: false, CurrentTargetedTarget.IsDead: false } and not PetModel
            && other.CharacterModel != unit
            && other.CharacterModel.TeamType == unit.TeamType
            && Vector2.Distance(other.CharacterModel.PosWorld, unit.PosWorld) < Sight
        );

    /// <summary>It goes on, or is over and counts if it took too long.</summary>
    private void Hold(Watched one, Fault fault, bool isTrue, float seconds)
    {
        ref float spell = ref one.For[(int)fault];
        if (isTrue)
        {
            spell += seconds;
            return;
        }
        if (spell > Faults[fault].Forgiven)
            Note(one, fault, spell, fault == Fault.IsPushed ? 0 : spell);
        spell = 0;
    }

    private void Note(Watched one, Fault fault, float much, float ago)
    {
        Of(one).Add(fault, much);
        all[isSteered ? 1 : 0].Add(fault, much);
        string where = $"{battle}{(isSteered ? " steered" : "")}\t{now - ago:0.0}\t{one.At.X:0.0},{one.At.Y:0.0}";
        told($"{fault}\t{one.Name}\t{one.Unit.TeamType}\t{much:0.00}\t{where}");
    }

    // --- what came of it ---

    public void Print()
    {
        Console.WriteLine("in a minute of each                 most   alone  steered   who stands out");
        foreach (var (fault, (name, _, most)) in Faults)
        {
            var who = kinds
                .Where(kind => kind.Value.StandsOut(fault))
                .OrderByDescending(kind => kind.Value[fault])
                .Select(kind => $"{kind.Key} {kind.Value[fault]:0.#}");
            Console.WriteLine(
                $"{name, -34} {most, 5} {all[0][fault], 7:0.00} {all[1][fault], 8:0.00}   {string.Join(", ", who.Take(12))}"
            );
        }
    }
}
