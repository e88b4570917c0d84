namespace Skirmora;

/// <summary>The lifetime statistics that players are compared by.</summary>
public enum PlayerStatsType
{
    None = -1,
    EnemiesAnnihilated,
    OwnArmyAnnihilated,
    LiveMissionsPlayed,
    LiveMissionsWon,
    SkillCardsConquered,
    TotalCollectedGold,
    FavoriteActiveSkill,
    FavoriteBuff,
    TotalPlaytime,
    TotalDistance,
    BurnedCalories,
}
