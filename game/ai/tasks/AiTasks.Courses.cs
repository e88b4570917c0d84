namespace Skirmora;

// Chooses where to walk, based on free soldiers, stronger enemies, and trees that can hide an army.
public static partial class AiTasks
{
    const int Courses = 12;

    /// <summary>How far an army looks ahead, in units from its edge.</summary>
    const float Stride = 30;

    /// <summary>The distance that an army tries to keep from stronger enemies, from edge to edge.</summary>
    const float SafeDistance = 30;

    /// <summary>Free soldiers within this distance of an army's edge count as being on its way.</summary>
    const float Reach = 8;

    // How much it is worth to keep the current direction, and to hide among trees. One group of free soldiers is worth 1.
    const float WorthOfWalkingOn = 8;
    const float WorthOfCover = 20;

    static readonly uint FreeSoldiers = Layers.Mask(BattleLayers.Items);
    static readonly uint Trees = Layers.Mask(BattleLayers.Tree);

    /// <summary>The volumes found by the last search.</summary>
    static readonly List<Volume> Around = [];

    /// <summary>Finds the best course: towards many free soldiers, away from stronger enemies, and without needless turns.</summary>
    /// <param name="seeksCover">Whether trees that can hide the whole army are worth a detour.</param>
    public static AiTask ActionCalcBestCourse(Shared<Vector3> movementTargetPoint, bool seeksCover = false) =>
        Do(bot =>
        {
            var (place, radius, heading) = (bot.Army.GetGroupCenter(), bot.Army.GetWholeSwarmGroupRadius(), bot.Army.GetSwarmDirection());
            var half = Helpers.Vector2ToVector3(EnvironmentController.Instance!.GetEnvironmentDimension() - new Vector2(radius)) / 2;
            var enemies = bot.Vision.LendAllDangerousEnemySwarms(AiVisualDistance.Visibility);
            var ahead = float.RadiansToDegrees(MathF.Atan2(heading.Z, heading.X));
            var best = float.NegativeInfinity;
            for (var i = 0; i < Courses; i++)
            {
                var way = Helpers.PolarToCartVec3(ahead + i * 360f / Courses, radius + Stride);
                var goal = Vector3.Clamp(place + way, -half, half);
                var worth = Count(FreeSoldiers, goal, radius + Reach) - Danger(enemies, goal, radius)
                    + WorthOfWalkingOn * Vector3.Dot(way.Direction(), heading);
                var cover = SwarmCover.AreaOf(goal, radius);
                if (seeksCover && SwarmCover.CanHide(bot.Army.GetGroupStrength(), Count(Trees, cover.Center, cover.Radius)))
                    worth += WorthOfCover;
                if (worth > best)
                    (best, movementTargetPoint.Value) = (worth, goal);
            }
        });

    static int Count(uint layer, Vector3 center, float radius)
    {
        Around.Clear();
        Volumes.CollectAround(center, radius, layer, Around);
        return Around.Count;
    }

    /// <summary>The danger at a point: how many units too close each enemy would be, added up.</summary>
    static float Danger(IReadOnlyList<KnownEnemySwarm> enemies, Vector3 point, float radius)
    {
        var danger = 0f;
        for (var i = 0; i < enemies.Count; i++)
        {
            var distance = Vector3.Distance(point, enemies[i].Swarm.GetSwarmPosition()) - enemies[i].Swarm.GetRadius() - radius;
            danger += Math.Max(0, SafeDistance - distance);
        }
        return danger;
    }
}
