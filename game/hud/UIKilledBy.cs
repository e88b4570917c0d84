using Skirmora.Rooms;
using Skirmora.SwarmLogic;

namespace Skirmora.UI;

/// <summary>Shows who has beaten the player's army, and lets it come back.</summary>
public sealed class UIKilledBy : Component
{
    public void Init(RoomPlayer killer, SwarmGroupController enemySwarmGroupController)
    {
    }
}
