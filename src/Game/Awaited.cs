// Types that other folders are about to bring, as small as units need them. Whoever adds the real one deletes its lines here;
// the file goes with the last of them.
#pragma warning disable IDE0161 // one file for several folders, for a short while

namespace Emberhold.Units
{
    public abstract class ObjectInteractable;
}

namespace Emberhold.Units.Effects
{
    /// <summary>The item that changes a skill of the hero who wears it.</summary>
    public abstract class SoulboundBehavior : Component
    {
        /// <summary>The hero it was made for.</summary>
        public int VictimId { get; protected set; }

        public Action<Emberhold.Config.SoulboundData>? OnDoneLoadData { get; set; }
    }
}
