/*
 * Puts two sides of units on a bare field and keeps a label with the leader's stats up to date.
 * Pushed parses the word lists, sets the camera, builds friends through Join and then foes, and
 * starts the repeated Refresh that runs Build again. Join picks the model and team list by the
 * kind of id, and Put makes the scene object for both sides. Heroes and eidolons are entered in
 * the static Team, from which Build and the health step read.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Qa;

/// <summary>
/// A bare field on which heroes, eidolons and pets meet enemies, to look at units while
/// they are made: <c>Look Qa/field --with 3020001,9903 --with 4001,4001 --with 1,3</c>
/// lets them know only their first and third skill, and a fourth word, 10, begins
/// with a tenth of their health. 3020001 is hero 3020 in her first outfit.
/// </summary>
[View("Qa/field")]
public sealed class FieldView(
    string friends = "1009,2,2001,3005,3018",
    string enemies = "4001,4002,4005,5003,6001,7007,7008,10004",
    string skills = "1,2,3,4",
    int healthPercent = 100
) : View
{
    /// <summary>
    /// Seconds between two rebuilds of the leader's label; nothing else on the screen changes by
    /// Refresh.
    /// </summary>
    private const float ReadAgain = 0.5f;

    /// <summary>
    /// Raised before each use, so the first unit gets 1; both sides draw from it, so no two units
    /// of this view share a number.
    /// </summary>
    private int uid;

    public override Widget Build() =>
        new Stack
        {
            new Label("Field", Style.Title).At(Place.Top),
            Team.Leader is { } leader ? new Label(UnitStatsInfo.Describe(leader)).At(Place.BottomLeft, 30, -30) : null,
        };

    protected override void Pushed()
    {
        // Each word must be whole numbers between commas; an empty entry makes int.Parse throw
        // before any unit is made.
        int[] ours = Numbers(friends),
            theirs = Numbers(enemies),
            known = Numbers(skills);
        // The longer side sets the size: four units give 7.5, one gives 4.5 which is raised to
        // 5.5, and eight give 11.5 which is cut to 8.
        Camera.Instance.Position = new(0, 0.8f);
        // Few are seen from nearer.
        Camera.Instance.Size = Math.Clamp(Math.Max(ours.Length, theirs.Length) + 3.5f, 5.5f, 8);
        // Friends stand in two columns, x -2 and -1 in turn. Skills 1 to 4 become indices 0 to 3,
        // with level 1 if listed and 0 if not.
        for (int i = 0; i < ours.Length; i++)
            Join(
                ours[i],
                new(-2 + i % 2, Row(i, ours)),
                [.. Enumerable.Range(1, 4).Select(skill => new Skill(skill - 1, known.Contains(skill) ? 1 : 0))]
            );
        // Has to follow the loop above, because Join is what fills the team; with 10, a friend of
        // 6000 health is set to 600.
        if (healthPercent < 100)
            foreach (var friend in Team.GetAllTeam(TeamType.Ally))
                friend.SetCurrentHp(friend.MaxHp * healthPercent / 100, DamageSource.FromCheat);
        for (int i = 0; i < theirs.Length; i++)
        {
            // The id must have a row in the enemy table, since the result is used without a null
            // check.
            CharacterStatsInfo sheet = new(Tables.GetData<EnemyBaseStatConfig>().GetEnemy(theirs[i])!);
            // Long enough to see every skill.
            sheet.ReplaceStat(StatType.Health, 20 * sheet.GetTotalStatValue(StatType.Health));
            Put(
                new EnemyModel(++uid, theirs[i], 0, TeamType.Enemy, new(1, sheet, DeathDataIdentity.None)),
                $"Prefabs/Enemies/enemy_{theirs[i]}",
                new(0.8f + i % 2, Row(i, theirs)),
                null
            );
        }
        FastInvoke.Instance.InvokeRepeat(Refresh, 0, ReadAgain, lifetime: Lifetime);
    }

    /// <summary>
    /// Centres a column on height 0, one unit apart from the top down: five units stand at 2, 1, 0,
    /// -1 and -2.
    /// </summary>
    private static float Row(int at, int[] among) => (among.Length - 1) / 2f - at;

    private static int[] Numbers(string list) => [.. list.Split(',').Select(int.Parse)];

    private void Join(int id, Vector2 place, Skill[] skills)
    {
        // Only the hero branch uses the split id; eidolons and pets are told apart, and their
        // prefabs named, by the whole one.
        var (kind, skin) = Utils.IsSkinId(id) ? (id / 1000, id % 1000) : (id, 0);
        if (Utils.IsIdEidolon(id))
            Team.AddEidolon(
                TeamType.Ally,
                Put(
                    new EidolonModel(++uid, id, 0, TeamType.Ally, UnitLevels.Eidolon(id, 1, 0)!, false),
                    $"Prefabs/Eidolons/eidolon_{id}",
                    place,
                    skills
                )
            );
        else if (Utils.IsIdPet(id))
            Put(new PetModel(++uid, id, TeamType.Ally, 1, [], UnitLevels.Pet(id, 1)!), $"Prefabs/Pets/pet_{id}", place, skills);
        else
            Team.AddHero(
                TeamType.Ally,
                Put(
                    new HeroModel(++uid, kind, skin, TeamType.Ally, UnitLevels.Hero(kind, 1)!),
                    $"Prefabs/Heroes/hero_{kind}",
                    place,
                    skills
                )
            );
    }

    private CharacterModel Put(CharacterModel model, string key, Vector2 place, Skill[]? skills)
    {
        // The model is built into the unit while its parent is set and before it is switched on.
        // Its destruction is tied to the view's lifetime, so closing the view clears the field.
        var unit = UnitTemplates.Make(key);
        unit.Parent = Scene.Root;
        Lifetime.OnEnd(unit.Destroy);
        unit.Get<Character>()!.BuildWithSkills(model, place, skills);
        unit.SetActive(true);
        return model;
    }
}
