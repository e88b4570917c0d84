namespace Skirmora.ActiveSkills;

/// <summary>Gives each swarm of an army some shields. Each absorbs one whole hit.</summary>
public sealed class ActiveSkillShield(ActiveSkillData card) : ActiveSkill(card)
{
    public static void Receive(ArmySkills skills) => skills.Receive<ActiveSkillShield>("RequestActivateShield", shield => shield.Raise());

    protected override void Use(Vector3? target) => Call("RequestActivateShield");

    /// <summary>Gives the swarms their shields. Called on every peer.</summary>
    void Raise()
    {
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].ActivateShield(Card.Damage);
        StartCoolDown();
        // Sends the army's state again, because the last update didn't include the shields.
        Army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
        ReduceSkillHealth();
    }
}
