using Mood = Skirmora.UI.Announcement.Mood;

namespace Skirmora.UI;

/// <summary>Announces who is hunted and for what reward, and what the player has earned in a hunt.</summary>
public sealed class HeadHuntNews : Component
{
    public const string Sign = "icon/skull-and-crossbones";

    protected override void Activated()
    {
        Hear(EventController.OnKillEventTriggered, HandleOnKillEventTriggered);
        Hear(EventController.OnEventRewarded, HandleOnEventRewarded);
    }

    static void HandleOnKillEventTriggered(IngameEvent hunt, SwarmGroupController target)
    {
        var (text, reward, mood) = target.IsMine() ? ("Own", "Target", Mood.Defeat) : ("Text", "Hunter", Mood.News);
        Tell($"{hunt.Name}.{text}", hunt.Rewards.GetValueOrDefault(reward), mood, Helpers.GetPlayerNameWithoutId(target.GetPlayerName()));
    }

    static void HandleOnEventRewarded(bool isHunter, Reward reward) =>
        Tell($"Event.HeadHunter.{(isHunter ? "Hunter" : "Target")}", reward, Mood.Victory);

    static void Tell(string key, Reward? reward, Mood mood, string name = "") => UIInGameTopBarPanelHandler.Instance?.Announce(
        new(Sign, Texts.Get("Event.HeadHunter"), Texts.Get(key, reward?.RewardValue ?? 0, name)) { Tells = mood });
}
