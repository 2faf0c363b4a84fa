/*
 * Lets the player put together the team of one formation type and keeps each change as it is made.
 * Load fetches the formation and checks its places, Build draws them beside tabs of heroes,
 * eidolons and pets, and taps lead to Toggle, ChooseLeader, Send or AutoSelectTeam. These change
 * the one team record in place and end in Save, which renews its power, tells listeners and
 * redraws. The server is told from Closed, through TeamDelivery, and only if Save has run. The
 * constructor's tab is state as well: Show changes it, and the next Build reads it.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using Emberhold.Pets;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Teams;

/// <summary>
/// The numbers are tab positions. Build casts the value to int for Tabs and casts the tapped index
/// back, so the order here must match the order in which Build adds the tabs.
/// </summary>
public enum TabHeroFormation
{
    Hero,
    Eidolon,
    Pet,
}

/// <summary>Who goes along. Tap a card to send it into the first free place, tap a place to send it home. Every change is kept at once.</summary>
[View(ScreenIds.team_formation_modal)]
public sealed class TeamFormationModal(FormationType type, TabHeroFormation tab = TabHeroFormation.Hero) : View
{
    /// <summary>
    /// Changed in place by the taps; Save hands it back to nobody.
    /// </summary>
    private readonly FormationData team = Load(type);
    private readonly GameMode mode = GameMode.Of(type);
    /// <summary>
    /// Heroes and HeroCard look up powers[HeroId] without a check, so each unlocked hero needs an
    /// entry or drawing the tab throws.
    /// </summary>
    private Dictionary<int, int> powers = Powers();
    private readonly HeroFilter filter = new(ScreenIds.team_formation_modal);
    /// <summary>
    /// While choosesLeader is on, each hero in the team wears a crown, and a tap on a place names
    /// the leader instead of sending the hero home. isChanged is set by Save and read by Closed.
    /// </summary>
    private bool choosesLeader,
        isChanged;
    private static FormationUserData Slots => Player.FormationUserData;

    public static Task Open(FormationType type, TabHeroFormation tab = TabHeroFormation.Hero) =>
        Navigator.Main.OpenAsync(() => new TeamFormationModal(type, tab));

    /// <summary>
    /// Static, like Load, because field initialisers can't call instance methods.
    /// </summary>
    private static Dictionary<int, int> Powers() =>
        Player
            .InventoryUserData.GetListHeroUnlocked()
            .ToDictionary(hero => hero.HeroId, hero => new HeroDataModel(hero).GetCombatPower());

    /// <summary>
    /// The power in the title is added up at each build rather than read from team.Power, so it is
    /// right even before the first Save.
    /// </summary>
    public override Widget Build() =>
        new Page("popup/title_team_formation", Scenery.Land(1), money: ("power", TeamPower.Of(team), 0))
        {
            // They look to the right, and carry what is long behind them.
            new Column(gap: 24)
            {
                // A narrow screen puts an empty space 60 wide before the row; a broad one has none
                // and spreads the places further apart.
                Rows()
                    .Select(row => new Row(gap: Ui.IsBroad ? 30 : 4, centred: true)
                    {
                        Ui.IsBroad ? null : new Space().Size(60, 1),
                        row,
                    }),
            }.Aside(),
            new Tabs((int)tab, index => Show((TabHeroFormation)index))
            {
                {
                    $"{LocalizeUtils.GetText("town/name_btn_heroes")} {team.GetNumberHeroInTeam()}/{Slots.MaxHero}",
                    "heroes",
                    Heroes
                },
                {
                    "button/tab_altar_eidolons",
                    "eidolon-face",
                    EidolonCards,
                    default,
                    !Knows(TabHeroFormation.Eidolon),
                    () => Knows(TabHeroFormation.Eidolon, tells: true)
                },
                {
                    "button/tab_pets",
                    "paw",
                    PetCards,
                    default,
                    !Knows(TabHeroFormation.Pet),
                    () => Knows(TabHeroFormation.Pet, tells: true)
                },
            }.Grow(),
        }.Corner(new Button("common/auto", icon: "auto", small: true).Named("auto").Click(AutoSelectTeam));

    private Widget EidolonCards() =>
        Companions(
            Eidolons(),
            row => row.Eidolon.ID,
            row => HeroCards.Card(row.Eidolon, Texts.Number(row.Power)),
            team.EidolonIds,
            Slots.MaxEidolon,
            "toast_message/max_eidolon_team"
        );

    private Widget PetCards() =>
        Companions(
            Pets(),
            one => one.Row.Id,
            one => HeroCards.Card(one.Row, one.Pet),
            team.PetIds,
            Slots.MaxPet,
            "toast_message/max_pet_team"
        );

    /// <summary>Others see some of these teams too.</summary>
    protected override void Closed()
    {
        // A window that was only looked at announces nothing and sends nothing.
        if (!isChanged)
            return;
        if (type == FormationType.ArenaDefense)
            this.PostEvent(EventDispatcherIDs.ChangeArenaDefenseFormation);
        // Closed can't wait for the server, so Tell runs on by itself after the window has gone.
        Tell().Forget();

        async Task Tell()
        {
            // Send also answers true when no mode shows this team, when the formation is empty and
            // when the server already has it. The toast therefore appears only when a request was
            // made and failed.
            if (!await TeamDelivery.Send(type))
                PopupUtils.ShowToastMessage("toast_message/team_told_later");
        }
    }

    /// <summary>Somebody may have been raised meanwhile, and a finished building may have opened a place.</summary>
    protected override void ShownAgain()
    {
        base.ShownAgain();
        team.ValidateSize();
        // A hero unlocked while another window was on top has no entry yet, and a raised one has
        // an old number.
        powers = Powers();
    }

    /// <summary>
    /// Runs as a field initialiser, so the places have been checked before Build or a tap reads
    /// them.
    /// </summary>
    private static FormationData Load(FormationType type)
    {
        var team = Slots.GetFormationData(type);
        team.ValidateEidolonIds();
        team.ValidateSize();
        return team;
    }

    /// <summary>
    /// A tab the player doesn't know yet says when it will open, and the old one stays. Free
    /// companion places come here too, to turn to the tab they are filled from.
    /// </summary>
    private void Show(TabHeroFormation next)
    {
        if (Knows(next, tells: true))
            tab = next;
        Refresh();
    }

    /// <summary>Whether the player has come to know such companions.</summary>
    /// <param name="tells">Says when that will be.</param>
    internal static bool Knows(TabHeroFormation kind, bool tells = false) =>
        kind switch
        {
            TabHeroFormation.Eidolon => FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.Eidolon, tells),
            TabHeroFormation.Pet => FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.PetFeature, tells),
            _ => true,
        };

    /// <summary>Held down, a card leads to where its unit is raised.</summary>
    private static UnitCard WithInfo(Func<Task> open, UnitCard card) => card.Hold(() => open().Forget());

    // ---- heroes ----

    /// <summary>Side by side, with their companions behind them. Where they have a page for themselves they stand large, in two rows.</summary>
    private IEnumerable<IEnumerable<Widget>> Rows()
    {
        var heroes = Enumerable.Range(0, ConfigStatic.MAX_HERO_TEAM).Select(Member);
        Column companions = new(gap: 8)
        {
            Enumerable
                .Range(0, ConfigStatic.MAX_EIDOLON_TEAM)
                .Select(place => Companion(team.EidolonIds, place, Slots.MaxEidolon, TabHeroFormation.Eidolon)),
            Enumerable
                .Range(0, ConfigStatic.MAX_PET_TEAM)
                .Select(place => Companion(team.PetIds, place, Slots.MaxPet, TabHeroFormation.Pet)),
        };
        // The companions' column counts as one more widget after the heroes. With five hero
        // places, for instance, six widgets make two rows of three on a broad screen and a single
        // row of six on a narrow one.
        return heroes.Append(companions).Chunk(Ui.IsBroad ? 3 : ConfigStatic.MAX_HERO_TEAM + 1);
    }

    /// <summary>
    /// Scales figures, seats and companions together: a seat of 150 becomes 240 on a broad screen,
    /// a companion of 90 becomes 144. The width of a hero's place is set apart from it, in Member.
    /// </summary>
    private static float Size => Ui.IsBroad ? 1.6f : 1;

    private Widget Member(int index)
    {
        // An index past the end gives 0, which counts as an empty place like any number below 1.
        int id = team.TeamHeroes.ElementAtOrDefault(index);
        // LeadSlot alone isn't enough: an empty place never shows as leader.
        bool isOpen = index < Slots.MaxHero,
            leads = id > 0 && index == team.LeadSlot;
        return new Stack
        {
            id > 0
                // The tallest end below the title.
                ? new Figure(HeroCards.LookOf(id), scale: Size * (leads ? 1.02f : 0.9f)) { IsWhole = true }
                    .Size(Size * 420, Size * 310)
                    .At(Place.Bottom)
                : Seat(index, isOpen).At(Place.Bottom, 0, -40),
            leads || choosesLeader && id > 0
                ? new RoundButton("crown", colour: leads ? Tint.Amber : Tint.Indigo, size: 72)
                    .Click(() => ChooseLeader(index))
                    .Named($"crown {index}")
                    .At(Place.TopLeft)
                : null,
        }
            .Size(Ui.IsBroad ? 285 : 168, Size * 290)
            .Named($"place {index}")
            .Click(() => TapPlace(index, id, isOpen));
    }

    /// <summary>Nobody stands there. What the hall could open right now shows the hall.</summary>
    private static Slot Seat(int index, bool isOpen) =>
        TeamRow.CanOpen(index)
            ? new Slot(House.Of(TypeBuilding.TownHall).Icon, Size * 150).Badge(true)
            : new Slot(size: Size * 150).Locked(!isOpen).Badge(isOpen);

    /// <summary>
    /// Favourites of the mode come first, then the rest by Worth. AutoSelectTeam ranks by Worth
    /// alone, so the first cards needn't be the heroes it picks.
    /// </summary>
    private Widget Heroes()
    {
        var favourites = mode.Favourites();
        var heroes = filter
            .Of(Player.InventoryUserData.GetListHeroUnlocked(), hero =>
                (NameOf(hero), HeroCards.ClassOf(hero.HeroId), hero.RarityType)
            )
            .OrderByDescending(hero => favourites.Contains(hero.HeroId))
            .ThenByDescending(hero => mode.Worth(hero.HeroId, powers[hero.HeroId]))
            .ToList();
        return new Column(gap: 18)
        {
            filter.Bar(Refresh),
            heroes.Count == 0
                ? new Speech("keeper-tavern", "common/nobody_like_that")
                : ListView.Cells(heroes, 4, hero =>
                    HeroCard(hero).Tag(favourites.Contains(hero.HeroId) ? "game_event/rush_boost" : "")
                ),
        }.Grow();
    }

    private static string NameOf(HeroItem hero) => $"hero {hero.HeroId}";

    private UnitCard HeroCard(HeroItem hero) =>
        WithInfo(
            () => HeroInfoModal.Open(hero.HeroId),
            HeroCards
                .Card(hero, Texts.Number(powers[hero.HeroId]))
                .Selected(team.CheckHasHero(hero.HeroId))
                .Named(NameOf(hero))
                .Click(() => Toggle(hero.HeroId))
        );

    private void TapPlace(int index, int id, bool isOpen)
    {
        // The order matters: a closed place only tells how to open it, and choosing a leader goes
        // before sending home. A tap on an open, empty place does nothing.
        if (!isOpen)
            TeamRow.TellHowToOpen(index);
        else if (id > 0 && choosesLeader)
            ChooseLeader(index);
        else if (id > 0)
            Toggle(id);
    }

    private void ChooseLeader(int index)
    {
        // A hero who stands alone has nobody to hand the crown to.
        if (team.GetNumberHeroInTeam() == 1)
            return;
        // A tap on the crown asks for another leader, the next tap names one.
        if (!choosesLeader)
            choosesLeader = true;
        else
        {
            (choosesLeader, team.LeadSlot) = (false, index);
            PopupUtils.ShowToastDone(
                LocalizeUtils.GetFormattedText(
                    "toast_message/text_warning_new_leader",
                    Utils.ChangeColorOrange(LocalizeUtils.GetNameHero(team.TeamHeroes[index]))
                )
            );
            // Only naming a leader is a change to the team. The first tap merely redraws with the
            // crowns, and leaves isChanged as it was.
            Save();
        }
        Refresh();
    }

    /// <summary>
    /// Sends a hero home if he is in the team, else into the lowest free place. With places 7, 0, 9
    /// and all three open, tapping 12 gives 7, 12, 9. Tapping 7 then gives 0, 12, 9, and if 7 led,
    /// the lead passes to place 1.
    /// </summary>
    private void Toggle(int heroId)
    {
        int at = Array.IndexOf(team.TeamHeroes, heroId),
            free = Array.FindIndex(team.TeamHeroes, id => id < 1);
        if (at >= 0)
        {
            // The last hero can't leave, so there is somebody left to take over the lead below.
            if (team.GetNumberHeroInTeam() == 1)
            {
                PopupUtils.ShowToastMessage("map/text_warning_available_hero");
                return;
            }
            // Emptied before a new leader is looked for; otherwise the search could find the hero
            // who is just leaving.
            team.SetTeamHero(at, 0);
            if (team.LeadSlot == at)
                team.LeadSlot = Array.FindIndex(team.TeamHeroes, id => id > 0);
        }
        else if (free < 0 || free >= Slots.MaxHero)
        {
            // The search gives the lowest free place, so if that one is closed, no open place is
            // free.
            PopupUtils.ShowToastMessage("toast_message/max_hero_team");
            return;
        }
        else
            Join(free, heroId);
        Save();
    }

    private void Join(int place, int heroId)
    {
        team.SetTeamHero(place, heroId);
        // Counted after the hero has taken his place, so 1 means that the team was empty and
        // LeadSlot pointed at nobody.
        if (team.GetNumberHeroInTeam() == 1)
            team.LeadSlot = place;
        Welcome(heroId);
    }

    // ---- eidolons and pets ----

    private Widget Companion(int[] places, int place, int open, TabHeroFormation kind) =>
        TeamRow
            .Companion(team, kind, place, Size * 90)
            .Badge(place < open && places.ElementAtOrDefault(place) < 1)
            .Click(() =>
            {
                // Looks at the place when it is tapped, not when it was drawn.
                if (places.ElementAtOrDefault(place) is > 0 and var id)
                    Send(places, id, open, "");
                else
                    Show(kind);
            });

    /// <summary>The strongest first.</summary>
    private static IEnumerable<(EidolonItem Eidolon, int Power)> Eidolons() =>
        Player
            .InventoryUserData.GetAllEidolonUnlocked()
            .Select(eidolon => (eidolon, Power: new EidolonDataModel(eidolon).GetCombatPower()))
            .OrderByDescending(row => row.Power);

    /// <summary>The rarest first, as at home: whoever has just come needn't be looked for.</summary>
    private static IEnumerable<(PetBaseStats Row, PetItem Pet)> Pets() =>
        from pet in Player.PetUserData.GetListPetUnlocked()
        join row in Tables.GetAllPetStatsBaseInfo() on pet.PetId equals row.Id
        orderby row.Rarity descending, pet.Level descending, row.Id
        select (row, pet);

    /// <summary>
    /// Shared by eidolons and pets. The places passed in must be those of the same kind as the
    /// units, since Send looks up a position there and writes to it by the kind of the id.
    /// </summary>
    private Widget Companions<T>(
        IEnumerable<T> all,
        Func<T, int> idOf,
        Func<T, UnitCard> card,
        int[] places,
        int open,
        string full
    )
    {
        // The query is lazy and may work out powers as it runs; the list lets the count and the
        // cells share one run.
        var list = all.ToList();
        return list.Count == 0 ? new Speech("keeper-altar", "common/empty") : ListView.Cells(list, 4, unit =>
            {
                int id = idOf(unit);
                return WithInfo(
                    () => Utils.IsIdPet(id) ? PetInfoModal.Open(id) : EidolonInfoModal.Open(id),
                    card(unit).Selected(places.Contains(id)).Named($"unit {id}").Click(() => Send(places, id, open, full))
                );
            });
    }

    /// <summary>Sends an eidolon or a pet into the first free place, or home.</summary>
    private void Send(int[] places, int id, int open, string full)
    {
        // With places 5, -1 and both open, sending 8 finds no 8, takes the free place 1 and gives
        // 5, 8. Were only one place open, 1 would be past the limit and the toast would show.
        int at = Array.IndexOf(places, id);
        bool leaves = at >= 0;
        if (!leaves)
            at = Array.FindIndex(places, other => other < 1);
        if (at < 0 || at >= open)
        {
            PopupUtils.ShowToastMessage(full);
            return;
        }
        // Companions leave a -1 behind where heroes leave a 0. Searches for a free place test for
        // less than 1, so both count as empty.
        if (Utils.IsIdPet(id))
            team.SetTeamPet(at, leaves ? -1 : id);
        else
            team.SetTeamEidolon(at, leaves ? -1 : id);
        if (!leaves)
            Welcome(id);
        Save();
    }

    private static void Welcome(int id)
    {
        SoundManager.PlayVoice(id);
        PopupUtils.ShowToastDone(
            LocalizeUtils.GetFormattedText("toast_message/text_warning_joined_hero", Utils.ChangeColorOrange(Growth.Of(id).Name))
        );
    }

    /// <summary>The strongest of each kind, of those who are of use there.</summary>
    private void AutoSelectTeam()
    {
        // Replaces all three groups at once, and Take keeps each within its open places. Worth
        // only orders the heroes and drops none. Pets go by level before number, unlike the cards:
        // of pet 3 and pet 9 at level 5 and pet 12 at level 2, two places get 9 and 3.
        team.SetTeam(
            [.. powers.OrderByDescending(hero => mode.Worth(hero.Key, hero.Value)).Select(hero => hero.Key).Take(Slots.MaxHero)],
            [.. Eidolons().Select(row => row.Eidolon.ID).Take(Slots.MaxEidolon)],
            [
                .. Player
                    .PetUserData.GetListPetUnlocked()
                    .OrderByDescending(pet => pet.Level)
                    // The rarer ones have the higher numbers.
                    .ThenByDescending(pet => pet.PetId)
                    .Select(pet => pet.PetId)
                    .Take(Slots.MaxPet),
            ]
        );
        Save();
    }

    /// <summary>
    /// Each change the player makes must end here, or Closed won't send it and listeners won't hear
    /// of it. Power is renewed before the message goes out, so whoever reads the record on hearing
    /// it finds the new sum.
    /// </summary>
    private void Save()
    {
        isChanged = true;
        team.Power = TeamPower.Of(team);
        MessageManager.Instance.PublisherGlobal(new TeamFormationChangeMessage(type, team.TeamHeroes));
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        Refresh();
    }
}
