using Emberhold.Battles;

namespace Emberhold.Units;

/// <summary>
/// Who fights on which side, and who leads the player's team. Where each member stands, the other half tells.
/// </summary>
public sealed partial class LeaderHeroManager : MonoSingletonDontDestroy<LeaderHeroManager>
{
    private const int MaxMember = 5;

    private readonly Side ally = new(),
        opponent = new();
    private int formationLeader = -1,
        firstLeader = -1;

    /// <summary>What one side has on the field, in the order in which it came.</summary>
    private sealed class Side
    {
        public readonly List<CharacterModel> Heroes = [],
            HeroPets = [],
            Eidolons = [];

        public IEnumerable<CharacterModel> Team => Heroes.Concat(HeroPets).Concat(Eidolons);

        public void Clear()
        {
            foreach (var list in new[] { Heroes, HeroPets, Eidolons })
                list.Clear();
        }
    }

    public CharacterModel? Leader { get; private set; }

    /// <summary>Told of every hero, eidolon and called helper that joins a side, also in the middle of a battle.</summary>
    public event Action<TeamType, CharacterModel>? OnJoin;

    /// <summary>The player's heroes that live. A battle without any is lost.</summary>
    public int NumberHeroActive => CountHeroActive(TeamType.Ally);

    public int NumberMember => ally.Heroes.Count;
    public bool IsMaxMember => NumberMember == MaxMember;

    protected override void SetUp()
    {
        Owner.Add<Views.TeamMarks>();
        var messages = MessageManager.Instance;
        messages.SubscriberGlobal<StopMoveMessage>(_ => CalculatePositionsAtTarget(Leader?.PosWorld ?? Anchor), Lifetime);
        messages.SubscriberGlobal<CharacterDiedMessage>(message => HandleCharacterDied(message.CharacterModel), Lifetime);
        messages.SubscriberGlobal<CharacterReviveMessage>(message => HandleCharacterRevive(message.CharacterModel), Lifetime);
        messages.SubscriberGlobal<RemoveAllHeroMessage>(_ => ForgetMembers(), Lifetime);
    }

    // --- joining and leaving ---

    public void AddHero(TeamType team, CharacterModel hero)
    {
        SideOf(team)?.Heroes.Add(hero);
        if (team == TeamType.Ally && hero is HeroModel)
        {
            if (ally.Heroes.Count == 1)
                formationLeader = ReadFormationLeader();
            if (Leader == null || hero.UnitId == formationLeader)
            {
                SetLeader(hero);
                firstLeader = hero.UnitUId;
            }
        }
        OnJoin?.Invoke(team, hero);
    }

    public void AddHeroPet(TeamType team, CharacterModel pet) => AddUntilDeath(team, SideOf(team)?.HeroPets, pet);

    public void AddEidolon(TeamType team, CharacterModel eidolon) => AddUntilDeath(team, SideOf(team)?.Eidolons, eidolon);

    public void ClearTeamAlly() => ally.Clear();

    public void ClearTeamOpponent() => opponent.Clear();

    public void ClearEidolonAlly() => ally.Eidolons.Clear();

    /// <summary>Another battle begins.</summary>
    public void ClearData()
    {
        ForgetMembers();
        OnJoin = null;
    }

    private void ForgetMembers()
    {
        (Leader, formationLeader, firstLeader) = (null, -1, -1);
        ally.Heroes.Clear();
        places.Clear();
        flashing.Clear();
    }

    private void AddUntilDeath(TeamType team, List<CharacterModel>? list, CharacterModel unit)
    {
        if (list == null)
            return;
        list.Add(unit);
        unit.DeathEvent += _ => list.Remove(unit);
        OnJoin?.Invoke(team, unit);
    }

    private Side? SideOf(TeamType team) =>
        team switch
        {
            TeamType.Ally => ally,
            TeamType.Enemy => opponent,
            _ => null,
        };

    // --- who is there; every list is the caller's own ---

    private static bool IsActive(CharacterModel unit) => !unit.IsDead && unit.Interactable != null;

    public List<CharacterModel> GetAllHero(TeamType team) => [.. SideOf(team)?.Heroes ?? []];

    public List<CharacterModel> GetAllHeroActive(TeamType team) => SideOf(team)?.Heroes.FindAll(IsActive) ?? [];

    /// <summary>Makes no list: for questions that come in every frame.</summary>
    public int CountHeroActive(TeamType team)
    {
        int count = 0;
        foreach (var hero in SideOf(team)?.Heroes ?? [])
            if (IsActive(hero))
                count++;
        return count;
    }

    /// <summary>Heroes, then the pets that they called, then eidolons.</summary>
    public List<CharacterModel> GetAllTeam(TeamType team) => [.. SideOf(team)?.Team ?? []];

    public List<CharacterModel> GetAllTeamActive(TeamType team) => [.. (SideOf(team)?.Team ?? []).Where(IsActive)];

    /// <summary>The first hero of a side that fits, fallen ones too.</summary>
    public CharacterModel? FindHero(TeamType team, Predicate<CharacterModel> which) => SideOf(team)?.Heroes.Find(which);

    /// <summary>The first unit of a side's team that fits. Makes no list: for questions that come with every blow.</summary>
    public CharacterModel? FindInTeam(TeamType team, Predicate<CharacterModel> which)
    {
        if (SideOf(team) is not { } side)
            return null;
        return Among(side.Heroes) ?? Among(side.HeroPets) ?? Among(side.Eidolons);

        CharacterModel? Among(List<CharacterModel> units)
        {
            foreach (var unit in units)
                if (IsActive(unit) && which(unit))
                    return unit;
            return null;
        }
    }

    /// <summary>The leader first, then the other heroes, eidolons and pets.</summary>
    public List<CharacterModel> GetAllAllyActive(TeamType team, bool ignoreLeader)
    {
        var side = SideOf(team) ?? ally;
        return
        [
            .. side
                .Heroes.OrderByDescending(hero => hero.IsLeader)
                .Where(hero => !(ignoreLeader && hero.IsLeader))
                .Concat(side.Eidolons)
                .Concat(side.HeroPets)
                .Where(IsActive),
        ];
    }

    /// <summary>With 0 all of them, unsorted.</summary>
    public List<CharacterModel> GetAllHeroActiveMaxHpHighest(TeamType team, int numberGet) =>
        First(GetAllHeroActive(team), numberGet, hero => -hero.MaxHp);

    /// <summary>The weakest of the whole team. With 0 all of them, unsorted.</summary>
    public List<CharacterModel> GetListTeamActiveCurrentHealth(TeamType team, int numberGet) =>
        First(GetAllTeamActive(team), numberGet, unit => unit.CurrentHp);

    public List<CharacterModel> GetListHeroActiveHealthPercent(TeamType team) =>
        First(GetAllHeroActive(team), int.MaxValue, hero => hero.HpPercent);

    private static List<CharacterModel> First(List<CharacterModel> units, int count, Func<CharacterModel, float> by) =>
        count <= 0 || units.Count < 2 ? units : [.. units.OrderBy(by).Take(count)];

    // --- who leads ---

    private void SetLeader(CharacterModel? model)
    {
        if (Leader != null)
            Leader.IsLeader = false;
        Leader = model;
        if (model != null)
            model.IsLeader = true;
    }

    /// <summary>The hero in the lead place of the mode's formation; without one, whoever comes first leads.</summary>
    private static int ReadFormationLeader() => Battle is { Mode.IsHarmless: false } battle ? battle.Formation.GetLeaderId() : -1;

    private void HandleCharacterDied(CharacterModel dead)
    {
        if (dead.TeamType != TeamType.Ally || dead.CharacterType != CharacterType.Hero)
            return;
        if (dead == Leader)
            LeadOn();
        this.PostEvent(EventDispatcherIDs.CheckEndGame);
    }

    private void LeadOn()
    {
        SetLeader(ally.Heroes.Find(hero => hero is HeroModel && IsActive(hero)));
    }

    private void HandleCharacterRevive(CharacterModel revived)
    {
        if (!ally.Heroes.Contains(revived))
            return;
        var standing = Leader;
        if (Leader == null || revived.UnitUId == firstLeader)
            SetLeader(revived);
        // Teams that fight on their own have no leader to keep up with: he gets up where he fell.
        if (Battle.ModeCanAutoPlay || standing == null)
            return;
        // Beside those who stand: where they are bound for, he would be alone among foes.
        Anchor = standing.PosWorld;
        if (IsFar(revived))
            revived.Character!.SetPositionUnit(GenPosMember(revived.UnitId));
    }
}
