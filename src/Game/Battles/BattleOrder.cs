using Emberhold.Config;

namespace Emberhold.Battles;

/// <summary>
/// What is to be fought. Modes with more to say have an order of their own, which gives their choices names; the numbers are what tables,
/// reports and saved data know a battle by.
/// </summary>
public record BattleOrder(ModeType Mode)
{
    public virtual int MapId => 0;
    public virtual int StageId => 0;
    public virtual int StagePrefId => 0;
    public virtual DifficultType DifficultType => DifficultType.Normal;
}

/// <summary>A stage of the campaign.</summary>
public sealed record StageOrder(int Map, int Stage, DifficultType Difficulty) : BattleOrder(ModeType.Campaign)
{
    public override int MapId => Map;
    public override int StageId => Stage;
    public override DifficultType DifficultType => Difficulty;

    /// <summary>The stages that share a chest.</summary>
    public override int StagePrefId => Tables.GetStageInfo(Map, Stage, Difficulty)?.StagePrefId ?? 0;
}

/// <summary>A floor of a dungeon.</summary>
public sealed record DungeonOrder(DungeonMode Dungeon, int Floor) : BattleOrder(ModeType.DailyDungeon)
{
    public override int MapId => (int)Dungeon;
    public override int StageId => Floor;
    public override int StagePrefId => (int)Dungeon;
}

/// <summary>One of the vaults with runes.</summary>
public sealed record VaultOrder(int Vault, int Level) : BattleOrder(ModeType.DailyDungeon)
{
    public override int MapId => (int)DungeonMode.RuneDungeon;
    public override int StageId => Level;
    public override int StagePrefId => Vault;
}

public sealed record TowerOrder(TowerModeType Tower, int Floor) : BattleOrder(ModeType.Tower)
{
    public override int MapId => (int)Tower;
    public override int StageId => Floor;
}

/// <summary>A stage of a festival's rift.</summary>
public sealed record RiftOrder(ModeType Rift, int Stage) : BattleOrder(Rift)
{
    public override int StageId => Stage;
}

/// <summary>A festival's boss of the day.</summary>
public sealed record RushOrder(ModeType Rush, int Boss) : BattleOrder(Rush);

/// <summary>A room of the maze, and the way that led there.</summary>
public sealed record RoomOrder(int Level, int Room, int Way) : BattleOrder(ModeType.Labyrinth)
{
    public override int MapId => Level;
    public override int StageId => Room;
    public override int StagePrefId => Way;
}

/// <summary>A hero tries an outfit on.</summary>
/// <param name="From">The view that offered it: there the way leads back.</param>
public sealed record TrialOrder(int Hero, int Skin, string From) : BattleOrder(ModeType.HeroTrial)
{
    public override int MapId => 1;
    public override int StageId => Utils.GetSkinFullId(Hero, Skin);
    public override int StagePrefId => 1;
}
