namespace Skirmora;

/// <summary>Finds a way out for an army that an enemy has driven to the border of the field.</summary>
public static class BorderEscape
{
    /// <summary>A border or a corner of the field, or the direction of an enemy as seen from the army.</summary>
    public enum Side
    {
        Top,
        TopRight,
        Right,
        BottomRight,
        Bottom,
        BottomLeft,
        Left,
        TopLeft,
    }

    /// <summary>How many units an army moves away from the border for each unit that it runs along the border.</summary>
    const float Drift = 0.25f;

    /// <summary>The distance from a corner within which an army counts as being in the corner, as a multiple of the army's radius.</summary>
    const float CornerReach = 1.1f;
    const float CornerReachAtTheLeft = 1.05f;

    /// <summary>
    /// The directions of all sides. The diagonals are longer, so that only directions more than 30 degrees off an axis count as corners.
    /// </summary>
    static readonly Vector3[] Directions =
        [new(0, 0, 1), new(1, 0, 1), new(1, 0, 0), new(1, 0, -1), new(0, 0, -1), new(-1, 0, -1), new(-1, 0, 0), new(-1, 0, 1)];

    /// <summary>
    /// Where to run. Each row stands for the border or corner where the army is, and each letter in a row for the direction of the enemy, in the order of
    /// the enumeration. L and R mean left and right, F and B mean up and down the map. X (left or right) and Z (up or down) lead away from the
    /// enemy, H (left or right) and V (up or down) lead to where there is more room, and ? is random.
    /// </summary>
    static readonly string[] Ways =
    [
        "XHHHXRRR", // Top
        "????L?B?",
        "VVZFFFZV", // Right
        "L?????F?",
        "XHHHXRRR", // Bottom
        "R?F?????",
        "VVZFFFZV", // Left
        "??B?R???",
    ];

    /// <summary>On which side of the army an enemy in this direction is.</summary>
    public static Side GetRelativeEnemyPosition(Vector3 direction)
    {
        var nearest = 0;
        for (var i = 1; i < Directions.Length; i++)
            if (Vector3.DistanceSquared(direction, Directions[i]) < Vector3.DistanceSquared(direction, Directions[nearest]))
                nearest = i;
        return (Side)nearest;
    }

    /// <summary>The direction in which to run: along the border, and a little away from it.</summary>
    public static Vector3 GetEscapeDirection(Vector3 place, Vector3 enemy, Side enemySide, Side border)
    {
        var inward = -Directions[(int)border];
        var way = Ways[(int)border][(int)enemySide] switch
        {
            'X' => enemy.X > place.X ? 'L' : 'R',
            'Z' => enemy.Z > place.Z ? 'F' : 'B',
            'H' => place.X < 0 ? 'R' : 'L',
            'V' => place.Z > 0 ? 'B' : 'F',
            '?' when Dice.Rules.Chance(0.5f) => inward.X > 0 ? 'R' : 'L',
            '?' => inward.Z > 0 ? 'F' : 'B',
            var known => known,
        };
        return way switch
        {
            'L' => new(-1, 0, Drift * inward.Z),
            'R' => new(1, 0, Drift * inward.Z),
            'F' => new(Drift * inward.X, 0, 1),
            _ => new(Drift * inward.X, 0, -1),
        };
    }

    /// <summary>A new target for an army that touches a border, away from both the border and its attacker.</summary>
    /// <param name="collisionBorderNormal">Points from the border into the field.</param>
    public static Vector3 BouceOfMapBounds(Bot bot, SwarmController attacker, Vector3 collisionBorderNormal)
    {
        var (place, enemy) = (bot.Army.GetGroupCenter(), attacker.GetSwarmPosition());
        var enemySide = GetRelativeEnemyPosition((enemy - place).Direction());
        var border = FindBorder(place, collisionBorderNormal, bot.Army.GetWholeSwarmGroupRadius());
        return place + GetEscapeDirection(place, enemy, enemySide, border) * bot.Vision.GetVisibilityRange();
    }

    /// <summary>The border with this normal, or one of its corners if the army has almost reached it.</summary>
    public static Side FindBorder(Vector3 place, Vector3 normal, float radius)
    {
        var half = EnvironmentController.Instance!.GetEnvironmentDimension() / 2;
        var corner = new Vector3(MathF.CopySign(1, place.X), 0, MathF.CopySign(1, place.Z));
        var isInCorner = Vector3.Distance(place, corner * new Vector3(half.X, 0, half.Y)) <= radius * (normal.X > 0 ? CornerReachAtTheLeft : CornerReach);
        return (Side)Array.IndexOf(Directions, isInCorner ? corner : -normal);
    }
}
