namespace Skirmora.Environments;

/// <summary>Fades something tall while it hides the player's own soldiers.</summary>
public sealed class SeeThrough(Sprite sprite) : Component, IFrame
{
    const float FadeTime = 0.25f;
    const float FadedAlpha = 0.2f;

    /// <summary>Only this fraction of the picture's size and of a swarm's radius counts, because soldiers near the edges can be seen anyway.</summary>
    const float Core = 0.75f;

    float alpha = 1;

    /// <summary>How many of the player's own swarms are hiding in it. It stays faded for them, even if its picture doesn't cover them.</summary>
    public int OwnSwarmsBelow { get; set; }

    void IFrame.Frame()
    {
        if (!sprite.IsInView)
            return;
        var target = OwnSwarmsBelow > 0 || CoversOwnSwarm() ? FadedAlpha : 1;
        var step = Time.Delta * (1 - FadedAlpha) / FadeTime;
        if (alpha != target)
            sprite.Alpha = alpha = Math.Clamp(target, alpha - step, alpha + step);
    }

    bool CoversOwnSwarm()
    {
        if (sprite.Picture is not { } picture || SwarmGroupController.Instance is not { } army)
            return false;
        var size = new Vector2(picture.Source.Width, picture.Pivot.Y) * (Core * Object.Scale.Y / picture.PixelsPerUnit);
        var swarms = army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            if (Covers(swarms[i].GetSwarmPosition() - Object.Position, swarms[i].GetRadius() * Core, size))
                return true;
        return false;
    }

    /// <summary>Whether a picture of this size hides part of a circle on the ground at this offset.</summary>
    static bool Covers(Vector3 away, float radius, Vector2 size)
    {
        var aside = Math.Max(0, Math.Abs(away.X) - size.X / 2);
        var behind = away.Z - Math.Clamp(away.Z, 0, size.Y / Camera.GroundRise);
        return aside * aside + behind * behind < radius * radius;
    }
}
