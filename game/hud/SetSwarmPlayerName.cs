namespace Skirmora.UI;

/// <summary>The name of the player or bot that leads a swarm's army.</summary>
public sealed class SetSwarmPlayerName : Caption
{
    public SetSwarmPlayerName() : base("", 30) => (IsPlain, Size) = (true, new(360, 40));

    public void SetPlayerName(string playername) => Text = Helpers.GetPlayerNameWithoutId(playername);
}
