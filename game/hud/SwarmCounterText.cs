namespace Skirmora.UI;

/// <summary>The number of a swarm's soldiers, for developers.</summary>
public sealed class SwarmCounterText : Caption
{
    public SwarmCounterText() : base("", 20)
    {
    }

    public void SetCounterText(int count) => Text = DebugController.IsDebugBuild && count >= 0 ? count.ToString() : "";
}
