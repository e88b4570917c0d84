using System.Globalization;
using Skirmora.Rooms;

namespace Skirmora;

/// <summary>Leads a match from its start to its result.</summary>
public sealed class GameController : Component
{
    /// <summary>How numbers are written: 12.450,5.</summary>
    public static readonly NumberFormatInfo CultureInfo = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    public static event Action? OnPrepareCancelGame;

    /// <summary>Raised when the player's match is over, with whether it was broken off and whether the waiting time was skipped.</summary>
    public static event Action<bool, bool>? OnCancelGame;

    public static GameController? Instance => null;

    public uint GamePoints { get; set; }
    public int GoldCollectedInSession { get; set; }
    public int BonusGoldCollectedInSession { get; set; }
    public int XpGetSession { get; set; }
    public int BonusXpGetSession { get; set; }

    /// <summary>The winner of the last round.</summary>
    public RoomPlayer? PlayerOfTheMatch => null;
    public int CurrentRank => 1;
    public bool GameCanceled { get; set; }

    /// <summary>A match is over and not paid yet.</summary>
    public bool IsGamePointsFromOldSessionAvailable() => false;

    /// <summary>Grants the XP of the match, once, and tells how many.</summary>
    public int SetGameXpResults() => 0;

    public void CancelGame(bool forceCancel, bool skipWaitingTime)
    {
    }

    public void StartNewRound()
    {
    }

    /// <summary>Counts free soldiers who have joined the player's army.</summary>
    public void AddCollectedBoids(int count)
    {
    }

    public void RegisterKill()
    {
    }

    public void RegisterDeath()
    {
    }

    public void RegisterAndGiveXpGain(int amount)
    {
    }

    public void RestartGame()
    {
    }

    public void SaveValues()
    {
    }
}
