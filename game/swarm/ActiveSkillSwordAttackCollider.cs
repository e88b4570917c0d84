namespace Skirmora.SwarmLogic;

/// <summary>
/// A swarm's sword. Each swing hits every enemy within reach once. Only the master decides who is hit, from where the army's player sees the enemies.
/// </summary>
public sealed class ActiveSkillSwordAttackCollider : Component, IStep
{
    readonly List<int> hitIDs = [];
    SwarmController swarm = null!;

    /// <summary>How far the sword sweeps to each side, in degrees; 0 while it isn't swinging.</summary>
    float sweep;

    /// <inheritdoc cref="ActiveSkillSword.NewsAge"/>
    double newsAge;

    protected override void Created()
    {
        swarm = Object.Get<SwarmController>()!;
        HearWhenOn(ActiveSkillSword.OnUseActiveSkillSword, HandleOnUseActiveSkillSword);
    }

    protected override void Activated() => sweep = 0;

    void HandleOnUseActiveSkillSword(SwarmController swarmController, bool isActive, int stars)
    {
        if (swarmController != swarm)
            return;
        hitIDs.Clear();
        sweep = isActive && stars is >= 1 and <= 3 ? ActiveSkillSwordFx.Sweeps[stars - 1] / 2f : 0;
        newsAge = (swarm.ParentGroup?.GetActiveSkill(ActiveSkillType.Sword) as ActiveSkillSword)?.NewsAge ?? 0;
        if (isActive)
            swarm.Display.FX.SetSwordAttackFx(stars);
    }

    void IStep.Step()
    {
        if (sweep == 0 || !Multiplayer.Client.Room.IsMaster || SwarmsController.Instance is not { } battle)
            return;
        var armies = battle.GetAllSwarmGroups();
        for (var i = 0; i < armies.Count; i++)
            if (armies[i] != swarm.ParentGroup)
                Strike(armies[i].GetSwarms());
    }

    void Strike(List<SwarmController> enemies)
    {
        // Backwards, because enemies that die are removed from the list.
        for (var i = enemies.Count - 1; i >= 0; i--)
            if (enemies[i].IsVulnerable && !hitIDs.Contains(enemies[i].GetSwarmId()) && Reaches(enemies[i]))
                Strike(enemies[i]);
    }

    bool Reaches(SwarmController enemy)
    {
        var way = enemy.SeenBefore(newsAge).Place - swarm.GetSwarmPosition();
        var reach = swarm.GetRadius() + Balancing.Instance.SkillSwordAttackRadius + enemy.GetRadius();
        if (way.LengthSquared() > reach * reach)
            return false;
        var turn = MathF.Abs(MathF.IEEERemainder(way.Angle() - swarm.GetSwarmDirection().Angle(), 360));
        // It is enough if the sword reaches the enemy's edge.
        var edge = float.RadiansToDegrees(MathF.Atan2(enemy.GetRadius(), Math.Max(0.1f, way.Length())));
        return turn <= sweep + edge;
    }

    void Strike(SwarmController enemy)
    {
        if (swarm.ParentGroup?.GetActiveSkill(ActiveSkillType.Sword) is not { } skill)
            return;
        hitIDs.Add(enemy.GetSwarmId());
        swarm.ParentGroup.SendFightSwarms(
            swarm.GetSwarmId(), enemy.GetSwarmId(), isSwarmStunned: true,
            Math.Min(enemy.BoidCount, skill.GetActiveSkillData().Damage), FightType.Sword);
    }
}
