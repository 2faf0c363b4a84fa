using Emberhold.Battle;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Qa;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

/// <summary>The game without a window. It plays one battle after the other by itself.</summary>
internal sealed class Fights : IDisposable
{
    private const float Frame = 1 / 30f, Longest = 400;

    private readonly HeadlessHost host = new();

    public Fights()
    {
        DefaultTables.Open();
        LocalizeUtils.Open();
        UnitTemplates.Register();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        BaseUserData.Instance.Complete();
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
    }

    /// <param name="name">As <see cref="TestBattles"/> knows it.</param>
    /// <returns>The health that is left is a share; 0 after a defeat.</returns>
    public (bool IsWon, float Seconds, float Health) Play(string name)
    {
        var (screen, with) = TestBattles.Prepare(name);
        var opening = Navigator.Main.LoadScreenAsync(new ScreenOptions(screen, Animate: false), with);
        while (!opening.IsCompleted)
        {
            host.Step(0.002f);
            Thread.Sleep(1);
        }
        opening.GetAwaiter().GetResult();
        var battle = GameplayDataManager.Instance;
        battle.IsAutoBattle = true;
        bool? isWon = null;
        Lifetime listening = new();
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(message =>
        {
            if (message.GameStateType is GameStateEventType.WinStage or GameStateEventType.LoseStage) isWon = message.GameStateType == GameStateEventType.WinStage;
        }, listening);
        for (float time = 0; time < Longest && isWon == null; time += Frame) host.Step(Frame);
        var result = (isWon == true, (float)battle.TimeInBattle, isWon == true ? battle.GetHpPercentRemain() : 0);
        listening.End();
        host.Run(3, Frame);
        host.Run(async () =>
        {
            await Navigator.Main.PopAllModalAsync(animate: false);
            await Navigator.Main.PopToRootAsync(animate: false);
        });
        UnitPools.Clear();
        battle.ModeType = ModeType.None;
        return result;
    }

    public void Dispose() => host.Dispose();
}
