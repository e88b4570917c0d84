namespace Skirmora.UI;

/// <summary>Tells the player whose head is wanted and for what, and what the hunt has brought.</summary>
public sealed class HeadHuntNews : Component
{
    protected override void Activated()
    {
        Hear(EventController.OnKillEventTriggered, HandleOnKillEventTriggered);
        Hear(EventController.OnEventRewarded, HandleOnEventRewarded);
    }

    static void HandleOnKillEventTriggered(IngameEvent hunt, SwarmGroupController target)
    {
        var (text, reward) = target.IsMine() ? ("Own", "Target") : ("Text", "Hunter");
        Tell($"{hunt.Name}.{text}", hunt.Rewards.GetValueOrDefault(reward), Helpers.GetPlayerNameWithoutId(target.GetPlayerName()));
    }

    static void HandleOnEventRewarded(bool isHunter, Reward reward) => Tell($"Event.HeadHunter.{(isHunter ? "Hunter" : "Target")}", reward);

    static void Tell(string key, Reward? reward, string name = "") =>
        GUIController.Instance?.ShowPlayerFeedbackText(Texts.Get(key, reward?.RewardValue ?? 0, name));
}
