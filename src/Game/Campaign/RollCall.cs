/*
 * Builds the short scene that introduces the foes of a land's last stage. IsDue decides whether it
 * should play, and Of returns the timeline. Of first notes where the foes stand and how wide the
 * camera sees, then moves the foes to a far ring and marches them in around the leader. The leader
 * lands, speaks and cheers with them, and at the end positions and camera are put back for the
 * battle. Where no boss is on the field, Guest supplies a temporary leader.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.Units.Views;

namespace Emberhold.Campaign;

/// <summary>The last fight of a land: all who live there march up around their leader, cheer, and go to their places.</summary>
internal static class RollCall
{
    /// <summary>
    /// Sight is a camera size, Far and Around are ring radii, and Falls is a delay counted from
    /// Comes. The others are moments on one timeline and must keep their order: the landing comes
    /// at 1.5 + 0.42 = 1.92, just before the army stands at 2.
    /// </summary>
    private const float Sight = 8,
        Far = 9,
        Around = 3.5f,
        Sets = 0.3f,
        Comes = 1.5f,
        Falls = 0.42f,
        Stands = 2,
        Speaks = 2.6f,
        Leaves = 4.4f,
        Turns = 5.15f,
        Ends = 5.8f;

    private static readonly Vector2 Head = new(0, 3.7f);
    private static readonly Vector4 Shade = new(0.3f, 0.26f, 0.5f, 1);

    /// <summary>Once: who comes back after a defeat, or to play it again, has seen them.</summary>
    public static bool IsDue(GameplayDataManager battle) =>
        battle.MapId % CampaignProgress.MapsPerLand == 0
        && CampaignProgress.Stages(battle.MapId, battle.DifficultType) is [.., var last]
        && last.StageId == battle.StageId
        && !Player.CampaignUserData.StageClear(battle.MapId, battle.StageId, battle.DifficultType)
        && Player.AnalyticsUserData.GetNumberPLayBeforeVictory(battle.CalculateStageId()) == 0;

    /// <summary>
    /// The leader is made or found and hidden during this call, not when the timeline starts. He
    /// reappears only when it reaches Comes.
    /// </summary>
    public static Timeline Of(BaseMapControl map, StageInfoConfigItem stage)
    {
        var boss = map.Foes.FirstOrDefault(foe => foe.IsBoss);
        // Without a boss this keeps all foes. The lists all, army and places share one order,
        // which the last step relies on to send each foe home.
        CharacterModel[] all = [.. map.Foes.Where(foe => foe != boss)];
        SceneObject[] army = [.. all.Select(foe => foe.Character!.Owner)];
        Vector2[] places = [.. all.Select(foe => foe.PosWorld)];
        var middle = boss?.PosWorld ?? map.BossPoint;
        float before = Camera.Instance.Size;
        // Who only comes when all others are beaten shows himself and leaps away again.
        var leader = boss?.Character!.Owner ?? Guest(map, middle, CampaignProgress.LeaderOf(stage));
        var figure = leader.GetInChildren<FigurePlayer>()!;
        leader.Alpha = 0;
        return new Timeline()
            .Set(0, () =>
            {
                CameraController.Instance?.Watched = middle;
                for (int i = 0; i < all.Length; i++)
                    all[i].Character?.SetPositionUnit(new Ring(middle, Far)[i, all.Length]);
            })
            .Over(0, 0.6f, share => Camera.Instance.Size = float.Lerp(before, Sight, share), Ease.InOutSine)
            .Tint(0, 0, army, Shade)
            .Tint(Sets, Stands, army, Vector4.One)
            .March(Sets, Stands, army, new(middle, Around))
            .Play(Sets, Stands, army, "run", delay: 0.15f)
            .Set(Comes, () => leader.Alpha = 1)
            .Play(Comes, Speaks, [leader], figure.CanPlay("drop_in") ? "drop_in" : "appear", loop: false)
            .At(Comes + Falls, () =>
            {
                CameraController.Instance?.ShakeCamera(1);
                Audio.Play("hit-steel");
                Effects.Play("land", leader);
            })
            .At(Speaks, () =>
                Say(leader, boss == null ? $"codex/boast_land_{CampaignProgress.LandOf(stage.MapId)}" : "scene/last_page")
            )
            .Play(Speaks, Leaves, [.. army, leader], "victory", delay: 0.2f)
            .Set(Leaves, () =>
            {
                if (boss == null)
                    figure.Play("jump");
            })
            .Set(Turns, () => CameraController.Instance?.Watched = null)
            .Over(Turns, Ends, share => Camera.Instance.Size = float.Lerp(Sight, before, share), Ease.InOutSine)
            .Set(Ends, () =>
            {
                // Only the guest was created for the scene. A real boss stays for the battle.
                if (boss == null)
                    leader.Destroy();
                for (int i = 0; i < all.Length; i++)
                {
                    all[i].Character?.SetPositionUnit(places[i]);
                    all[i].Character?.SetFaceDirection(-Vector2.UnitX);
                }
            });
    }

    private static SceneObject Guest(BaseMapControl map, Vector2 place, int id)
    {
        SceneObject guest = new("Leader", map.Ground) { Position = place };
        guest.Add<FigureVisual>();
        guest.Get<FigurePlayer>()!.Look = $"{id}";
        return guest;
    }

    /// <summary>
    /// The bubble is a child of the speaker, so Head is an offset from him and the bubble goes
    /// where he goes.
    /// </summary>
    private static void Say(SceneObject speaker, string text)
    {
        Audio.Speak("voice-giant");
        new SceneObject("Speech", speaker) { Position = Head }
            .Add<SpeechBubble>()
            .Say(text);
    }
}
