namespace Skirmora;

/// <summary>The layers of a battle; <see cref="BattlefieldRegistry"/> decides which of them can touch each other.</summary>
public static class BattleLayers
{
    public static readonly int Swarm = Layers.Add("Swarm");
    public static readonly int TransparentSwarm = Layers.Add("TransparentSwarm");
    public static readonly int WholeSwarm = Layers.Add("WholeSwarm");
    public static readonly int MergeSwarm = Layers.Add("MergeSwarm");
    public static readonly int CollectSwarm = Layers.Add("CollectSwarm");
    public static readonly int Items = Layers.Add("Items");
    public static readonly int Tree = Layers.Add("Tree");
    public static readonly int Obstacle = Layers.Add("Obstacle");
    public static readonly int AttackZone = Layers.Add("AttackZone");
    public static readonly int RangeAttackTarget = Layers.Add("RangeAttackTarget");
    public static readonly int ConquerArea = Layers.Add("ConquerArea");
    public static readonly int Gold = Layers.Add("Gold");
    public static readonly int AiVision = Layers.Add("AiVision");
}
