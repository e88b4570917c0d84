namespace Skirmora;

/// <summary>Everything that armies can conquer, side by side: unoccupied in the first row, and being conquered in the next.</summary>
static class ConquestGallery
{
    /// <summary>Half the height of the view, in units.</summary>
    const int ViewSize = 30;

    const int Columns = 5;

    const float SecondsUntilShrine = 6;

    /// <summary>The middle of the view, at a place without trees.</summary>
    static readonly Vector3 Middle = new(18, 0, -23);

    public static void Show()
    {
        var armies = SwarmsController.Instance!.GetAllSwarmGroups();
        foreach (var army in armies)
            army.AiVision.DisableAi();
        foreach (var prize in BattlefieldInfo.Instance!.Prizes.OfType<VanishingObject>())
            prize.Appear();
        LayFree();
        // Arrange everything again after a few seconds, because the first shrine appears later than the rest.
        armies[0].After(SecondsUntilShrine, LayFree);
        var taken = Conquest.All.Where(static kind => kind.ForEachPlace != null).Select(static kind => $"{kind.Place} 2").Where(static name => SceneObject.Find(name) != null).ToArray();
        foreach (var (i, name) in taken.Index())
        {
            SceneObject.Find(name)!.Position = PlaceOf(Conquest.All.Length + i);
            Send(i == 0 ? SwarmGroupController.Instance! : armies[^i], name);
        }
        SceneObject.Find("gold-mine 1")!.Position = PlaceOf(Conquest.All.Length + taken.Length);
        CameraController.Instance!.ViewStaticArea(Middle, ViewSize);
    }

    static Vector3 PlaceOf(int number) => Middle + new Vector3(21 * (number % Columns - Columns / 2), 0, 12 - 24 * (number / Columns));

    /// <summary>Moves the first object of each kind, and the site on which it stands, to its place in the row.</summary>
    static void LayFree()
    {
        foreach (var (i, kind) in Conquest.All.Index())
        {
            SceneObject.Find($"{kind.Place} 1")!.Position = PlaceOf(i);
            BattlefieldInfo.Instance!.Prizes.Find(prize => prize.ObjectType == kind.Type)?.Object.Position = PlaceOf(i);
        }
    }

    static void Send(SwarmGroupController army, string name)
    {
        var swarm = army.GetSwarms()[0];
        swarm.InitSwarm(new() { BoidCount = 30, SpawnPosition = Helpers.Vector3ToVector2(SceneObject.Find(name)!.Position - 5 * Vector3.UnitZ), SwarmDirection = Vector2.UnitY });
        swarm.Troop.Show();
    }
}
