namespace Skirmora.SwarmLogic;

// What the player sees of the swarm: nothing while it is out of the camera's view.
public sealed partial class SwarmController
{
    /// <summary>How far soldiers and labels may reach beyond the swarm's radius.</summary>
    const float ViewMargin = 6;

    /// <summary>Seconds after a loss in which the player has nothing to celebrate.</summary>
    const float MourningTime = 8;

    double mournsUntil;

    /// <summary>In the camera's view. Only then its soldiers are drawn.</summary>
    public bool IsVisible
    {
        get;
        private set
        {
            field = value;
            body.Display.IsActiveSelf = value;
        }
    }

    void LookForCamera()
    {
        var isInView = Camera.Main?.Sees(currentPosition, GetRadius() + ViewMargin) == true;
        if (isInView != IsVisible)
            ChangeVisible(isInView);
    }

    void ChangeVisible(bool isNowVisible)
    {
        IsVisible = isNowVisible;
        if (isNowVisible)
        {
            ShowDisplay();
            ShowBoids();
            Fade(from: 0);
        }
        else
            ReleaseBoids();
    }

    void ShowDisplay()
    {
        UpdateSwarmUI();
        FillBar();
        MoveBoidsIntoFormation();
    }

    /// <summary>Shows or hides name, strength and count.</summary>
    public void HideSwarmUI(bool hide) => body.Label.IsActiveSelf = !hide;

    /// <summary>Where on the screen the badge with the swarm's strength is.</summary>
    public Vector2 BadgePixel => body.Label.GetInParents<Canvas>()!.ToPixel(body.Label.Strength.PointAt(Spot.Middle));

    /// <summary>Tells the player whose swarm this is.</summary>
    public void Introduce() => body.Label.Introduce();

    /// <summary>Tells the player how many of the free soldiers there join.</summary>
    public void ShowGain(int count) => body.Label.Gain.Add(GetTempBoidCountToAdd(count));

    /// <summary>Gives marker and badge the army's colour and the swarm's strength.</summary>
    public void UpdateSwarmUI()
    {
        if (!IsVisible || ParentGroup is not { } army)
            return;
        body.Bottom.SetSwarmBottomColor(PlayerColors.BrightColors[army.UsedColorId], IsOwnPlayerSwarm);
        body.Label.Strength.SetSwarmStrength(boidCount, SwarmStrength.SwarmStrengthChangeType.None);
    }

    void ShowCount(int oldCount, int oldStrength)
    {
        if (!IsVisible)
            return;
        FillBar();
        var change = SwarmStrength.SwarmStrengthChangeType.None;
        if (CurrentSwarmState != SwarmState.Split && strength != oldStrength && (strength > oldStrength || oldCount > 0))
        {
            OnSwarmLeveled.Raise(groupID, strength > oldStrength);
            change = strength > oldStrength ? SwarmStrength.SwarmStrengthChangeType.LevelUp : SwarmStrength.SwarmStrengthChangeType.LevelDown;
        }
        body.Label.Strength.SetSwarmStrength(boidCount, change, change == SwarmStrength.SwarmStrengthChangeType.LevelUp ? TimeToVictory : 0);
        if (change == SwarmStrength.SwarmStrengthChangeType.LevelUp && IsOwnPlayerSwarm && Time.Now >= mournsUntil)
            After(TimeToVictory + SwarmStrength.SwellTime, Celebrate);
    }

    /// <summary>What was gained before is old news, and a level that is regained soon is no reason to celebrate.</summary>
    void MournLosses()
    {
        mournsUntil = Time.Now + MourningTime;
        Cancel(Celebrate);
        body.Label.Gain.Forget();
    }

    void FillBar()
    {
        var limits = Balancing.Instance.MaxCollectableBoids;
        var first = strength == 0 ? 0 : limits[strength - 1];
        body.Label.Count.SetBoidCount(boidCount - first, limits[strength] - first);
        body.Label.Counter.SetCounterText(boidCount);
    }

    /// <summary>Names the owner. Over the player's own swarms stands no name, once the tutorial has told which they are.</summary>
    public void UpdateBotNameLabel()
    {
        var isIntroduced = isControlSwarm && TutorialController.Step is 0 or 2;
        body.Label.PlayerName.SetPlayerName(
            isIntroduced ? Texts.Get("Tutorial.Army") : IsOwnPlayerSwarm ? "" : OwnerName);
    }

    /// <summary>Developers also read what a bot is up to.</summary>
    string OwnerName => ParentGroup switch
    {
        null => "",
        var army when isControlSwarm || !DebugController.IsDebugBuild || !Balancing.Instance.ShowAiStrategyInEditor => army.GetPlayerName(),
        { AiVision.Status: AiVision.AiStatus.On } army => $"{army.GetPlayerName()} [{army.AiVision.AiState}]",
        var army => $"{army.GetPlayerName()} [Bot]",
    };
}
