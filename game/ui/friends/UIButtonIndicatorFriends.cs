namespace Skirmora.UI;

/// <summary>A badge with the number of friend requests.</summary>
public sealed class UIButtonIndicatorFriends : UIButtonIndicator
{
    protected override void Activated()
    {
        Hear(FacebookController.OnFriendsLoaded, Count);
        Count();
    }

    new void Count() => SetIndicator(FriendsController.Instance?.Pending.Count ?? 0, increase: false);
}
