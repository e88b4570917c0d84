namespace Skirmora;

// Cool-downs that keep a bot from using its skills as often as it could.
public sealed partial class AiVision
{
    public enum AiAction
    {
        RangeAttack,
        HeroSkill,
        Split,
        PowerUp,
    }

    /// <summary>When the bot last did each action, and how many times longer than usual the cool-down lasts.</summary>
    readonly (double LastUse, float Factor)[] actions = new (double, float)[Enum.GetValues<AiAction>().Length];

    /// <summary>Starts the action's cool-down.</summary>
    /// <param name="factor">How many times longer than usual the cool-down lasts.</param>
    public void SetAiActionCooldown(AiAction action, float factor) => actions[(int)action] = (Time.Now, factor);

    /// <summary>The action's usual cool-down, in seconds.</summary>
    public float GetStandardAiActionCooldownTime(AiAction action) => action switch
    {
        AiAction.RangeAttack => BotDifficulty.SkillSet.RangeAttackCooldown,
        AiAction.HeroSkill => BotDifficulty.SkillSet.HeroSkillCooldown,
        AiAction.Split => BotDifficulty.SkillSet.SplitCooldown,
        _ => BotDifficulty.SkillSet.PowerUpCooldown,
    };

    public float GetAiActionCooldown(AiAction action) => GetStandardAiActionCooldownTime(action) * actions[(int)action].Factor;

    /// <summary>When the bot may do the action again.</summary>
    public double GetReadyTimeOfAiSkill(AiAction action) => actions[(int)action].LastUse + GetAiActionCooldown(action);

    public bool IsAiActionCooldownOver(AiAction action) => Time.Now >= GetReadyTimeOfAiSkill(action);
}
