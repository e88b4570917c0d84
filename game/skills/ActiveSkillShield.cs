namespace Skirmora.ActiveSkills;

/// <summary>Gives each swarm of an army as many shields as the card has stars. A shield takes one whole blow.</summary>
public sealed class ActiveSkillShield(ActiveSkillData card) : ActiveSkill(card)
{
    protected override void Use(Vector3? target) => Call("RequestActivateShield");

    /// <summary>Called on every peer.</summary>
    public void Raise()
    {
        var swarms = Army.GetSwarms();
        for (var i = 0; i < swarms.Count; i++)
            swarms[i].ActivateShield(Card.Stars);
        StartCoolDown();
        // What the master told before knows of no shields.
        Army.UpdateGroup(NetworkSwarmGroup.RequestType.Update, true);
        ReduceSkillHealth();
    }
}
