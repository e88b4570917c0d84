namespace Skirmora;

/// <summary>Everything that can be won, side by side: free, while armies take it, and conquered.</summary>
static class ConquestGallery
{
    /// <summary>Half the height of the view, in units.</summary>
    const int ViewSize = 30;

    const float SecondsUntilShrine = 6;

    /// <summary>Beside the paths, so that the armies have room.</summary>
    static readonly Vector3 Middle = new(4, 0, -40);

    public static void Show()
    {
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        foreach (var army in armies)
            army.AiVision.DisableAi();
        foreach (var hidden in (string[])["card-treasure", "treasure 1"])
            SceneObject.Find(hidden)!.GetInChildren<VanishingObject>()!.Appear();
        Lay("camp 1", -42, 14);
        // The first one rises a little later.
        armies[0].After(SecondsUntilShrine, static () => BattlefieldInfo.Instance!.PowerUps[0].Object.Position = Middle + new Vector3(-14, 0, 14));
        Lay("card-treasure", 14, 14);
        Lay("gold-mine 1", 42, 14);
        Lay("camp 2", -42, -14);
        Lay("rune-stone 2", -14, -14);
        Lay("treasure 1", 14, -14);
        Lay("treasure 2", 42, -14);
        // Some are taken, two of them by the player.
        Send(SwarmGroupController.Instance!, "camp 2");
        Send(armies[^1], "treasure 1");
        Send(armies[^2], "rune-stone 2");
        CameraController.Instance!.ViewStaticArea(Middle, ViewSize);
    }

    static void Lay(string name, float x, float z) => SceneObject.Find(name)!.Position = Middle + new Vector3(x, 0, z);

    static void Send(SwarmGroupController army, string name)
    {
        var swarm = army.GetSwarms()[0];
        swarm.InitSwarm(new() { BoidCount = 30, SpawnPosition = Helpers.Vector3ToVector2(SceneObject.Find(name)!.Position - 5 * Vector3.UnitZ), SwarmDirection = Vector2.UnitY });
        swarm.Troop.Show();
    }
}
