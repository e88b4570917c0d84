namespace Skirmora.SwarmLogic;

/// <summary>Bubbles that rise around a swarm that has drunk a potion, in the potion's colour.</summary>
public sealed class ActivePotionFx(Sprite[] bubbles) : SwarmEffect
{
    const int Count = 9;
    const float Life = 1.6f, Height = 4.5f, Wobble = 0.4f;

    /// <summary>Degrees between two successive bubbles. This angle spreads them evenly without a visible pattern.</summary>
    const float Turn = 137.5f;

    Color color;

    public override bool IsOver => Swarm.PotionColor == null;

    public static SceneObject Build()
    {
        var bubbles = new Sprite[Count];
        var potion = new SceneObject("potion");
        for (var i = 0; i < Count; i++)
        {
            bubbles[i] = new("effect/bubble");
            potion.Children.Add(new SceneObject("bubble") { Components = { bubbles[i] } });
        }
        potion.Components.Add(new ActivePotionFx(bubbles));
        return potion;
    }

    protected override void Live()
    {
        color = Swarm.PotionColor ?? color;
        var radius = Swarm.GetRadius();
        for (var i = 0; i < Count; i++)
        {
            var lives = Time.Now / Life + (float)i / Count;
            var age = (float)(lives % 1);
            // Each bubble rises at a different place every time.
            var angle = float.DegreesToRadians((float)((Math.Floor(lives) * Count + i) * Turn % 360));
            var (sin, cos) = MathF.SinCos(angle);
            var sway = Wobble * MathF.Sin(age * 9 + i);
            bubbles[i].Object.LocalPosition = new(sin * radius + sway, age * Height, cos * radius);
            bubbles[i].Object.LocalScale = new(0.6f + 0.5f * age);
            bubbles[i].Color = color;
            bubbles[i].Alpha = Alpha * Math.Min(1, 4 * Math.Min(age, 1 - age));
        }
    }
}
