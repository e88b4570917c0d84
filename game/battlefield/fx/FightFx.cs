using Skirmora.UI;
using Skirmora.UI.Feedback;

namespace Skirmora.FX;

/// <summary>A brawl, with the number of soldiers that it has moved. It is free while it is switched off.</summary>
sealed class FightFx : SceneObject
{
    static readonly Burst Dust = new("effect/dust")
    {
        Count = 10,
        Rate = 16,
        Duration = 1,
        Loops = true,
        Life = new(0.45f, 0.8f),
        Radius = 2.2f,
        Height = new(0, 2),
        Speed = new(1, 3),
        Rise = new(0.5f, 2.5f),
        Size = new(1.1f, 1.9f),
        EndSize = 1.4f,
    };

    static readonly Burst Blows = new("effect/hit")
    {
        Count = 2,
        Rate = 7,
        Duration = 1,
        Loops = true,
        Life = 0.28f,
        Radius = 2.6f,
        Height = new(1, 3.5f),
        Size = new(0.7f, 1.2f),
        Roll = new(0, 360),
    };

    readonly Particles dust = new(Dust) { Order = 1 }, blows = new(Blows) { Order = 2 };
    readonly UIDamageFeedback damage = new();

    public FightFx() : base("fight")
    {
        IsActiveSelf = false;
        Components.Add(dust);
        Components.Add(blows);
        Children.Add(new Canvas("damage") { InWorld = Vector3.Zero, Children = { new Caption("", 76) { Components = { damage } } } });
    }

    public void Begin(int swarmId1, int swarmId2, Vector3 place)
    {
        Position = place;
        IsActiveSelf = true;
        damage.Init(swarmId1, swarmId2);
    }

    /// <summary>Lets no more dust come. What is there may settle.</summary>
    public void End()
    {
        dust.StopEmitting();
        blows.StopEmitting();
    }

    /// <summary>Switches itself off when the last of it is gone.</summary>
    public void RestIfOver()
    {
        if (IsActiveSelf && !dust.IsAlive && !blows.IsAlive && !damage.IsShown)
            IsActiveSelf = false;
    }
}
