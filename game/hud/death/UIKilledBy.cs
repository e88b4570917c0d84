namespace Skirmora.UI;

/// <summary>Shows who beat the player's army and how strong the winner is, counts down, and then lets the player respawn.</summary>
public sealed class UIKilledBy : Widget, IFrame
{
    const float MoveInDuration = 0.5f, StartPositionOffset = 300;

    /// <summary>The panel on the left is low enough to leave room for the score table above it.</summary>
    const float LeftHeight = -108;

    /// <summary>The buttons are in a column at the right edge, so that the winner can be seen between the panels.</summary>
    const float ColumnWidth = 640, ColumnPlace = -40, ColumnFoot = 44, ColumnGap = 18, ButtonHeight = 150;

    const float CardScale = 0.32f;

    /// <summary>The font sizes of the countdown and of the button's text.</summary>
    const float SizeOfSeconds = 84, SizeOfWords = 60;

    readonly Caption enemyNameText = new("", 60) { Place = new(0, -4), Size = new(400, 72), IsPlain = true };
    readonly UIPrestigeLevel enemyPrestigeLevel = new() { IsOwnPlayer = false, Element = { Place = new(0, 130) } };
    readonly SwarmStrength enemyStrength = new() { Place = new(-78, -80), LocalScale = new(1.2f) };
    readonly Image enemySoldier = new() { Place = new(0, -78), Size = new(72, 72) };
    readonly Caption enemyBoidCount = new("", 52) { Place = new(82, -80), Size = new(90, 60), Align = Spot.Left };

    // The enemy's cards and potion, which are arranged around the portrait.
    readonly CardFace enemySkillCard1 = new(), enemySkillCard2 = new(), enemyHeroSkillCard = new();
    readonly UIPotionSkillCard enemyPotionSkillCard = new() { Scale = CardScale, Element = { Place = new(168, 56) } };
    readonly ScrollRectSnap potions = new() { Element = { Anchor = Spot.BottomRight, Place = new(ColumnPlace, ColumnFoot + ButtonHeight + ColumnGap) } };
    readonly UILeagueTeamMembership uiLeagueTeamMembership = new() { Place = new(0, -332) };

    /// <summary>The enemy who beat the army.</summary>
    readonly Element enemy = new("enemy") { Place = new(0, 24) };

    /// <summary>Shown when there is no enemy.</summary>
    readonly Image nobody = new(Signs.LostArmy) { Place = new(0, 76), Size = new(190, 210) };

    readonly InkCaption reason = new("", 30) { Place = new(0, -120), Size = new(416, 40) };
    readonly ToolTip tip = new() { Place = new(0, -186) };
    readonly TextButton respawnButton = new("green") { Anchor = Spot.BottomRight, Size = new(ColumnWidth, ButtonHeight), Confirms = true };
    readonly Caption wait = new("", 30) { Anchor = Spot.Top, Place = new(0, -14), Size = new(ColumnWidth - 60, 38) };
    readonly UIShowEmojiReactionButtons uiShowEmojiReactionButtons =
        new(hideAutomatically: false) { Element = { Anchor = Spot.BottomRight, LocalScale = new(0.96f) } };
    readonly Panel left = new() { Anchor = Spot.Left, Size = new(540, 628) };

    /// <summary>Seconds until the button can be pressed.</summary>
    int count;

    /// <summary>The value of <see cref="SecondsOut"/> that the player last saw.</summary>
    int? toldSeconds;

    /// <summary>Seconds until the end of a contest in which fallen players can't respawn; null at any other time.</summary>
    static int? SecondsOut =>
        ContestRules.Now.MustWaitAfterDeath ? Math.Max(0, (int)LiveMissionController.Instance!.GetTimeLeftInMission().TotalSeconds) : null;

    static Element Put(CardFace card, float x, float y) => new() { Place = new(x, y), LocalScale = new(CardScale), Children = { card.WithoutTitle() } };

    protected override Element Compose()
    {
        left.Ribbon.Size = new(590, 112);
        foreach (var part in (Element[])
            [
                enemyPrestigeLevel, enemyNameText, enemyStrength, enemySoldier, enemyBoidCount, enemyPotionSkillCard, uiLeagueTeamMembership,
                Put(enemySkillCard1, -168, 172), Put(enemySkillCard2, -168, 56), Put(enemyHeroSkillCard, 168, 172),
            ])
            enemy.Children.Add(part);
        foreach (var part in (Element[])[enemy, nobody, reason, tip])
            left.Children.Add(part);
        foreach (var panel in (Element[])[left, potions, respawnButton])
            panel.Components.Add(new BattleSign(SignRank.Panel));
        respawnButton.Children.Add(wait);
        respawnButton.OnClick = ActionOnRespawnClicked;
        return new("killed by")
        {
            Stretch = Vector2.One,
            Children =
            {
                new ContestArea { Children = { new UILiveMission() } }, new ScoreBar(), left, potions, respawnButton,
                uiShowEmojiReactionButtons, new GuiWaiting(),
            },
        };
    }

    /// <param name="killer">The player who leads the winning army, or a record that represents its bot.</param>
    /// <param name="boidCount">How many soldiers the winner had.</param>
    /// <param name="why">The reason for the defeat.</param>
    public void Init(RoomPlayer killer, SwarmGroupController enemySwarmGroupController, int boidCount, LastBlow.Reason why)
    {
        AudioLocator.GetAudio().PlaySound(SoundId.KilledBy);
        KillTweens();
        SetMovingObjectsToStartPosition();
        HideAndResetRespawnButton();

        // There is no enemy to show if the army fell to its own attack, or to somebody who has left.
        var isNobody = enemySwarmGroupController.IsMine();
        left.Title.Says(isNobody ? "Panel.KilledBy.Nobody" : "Panel.KilledBy");
        (enemy.IsActiveSelf, nobody.IsActiveSelf) = (!isNobody, isNobody);
        var name = enemySwarmGroupController.IsPlayerGroup() ? killer.Nick : enemySwarmGroupController.GetPlayerName();
        enemyNameText.Text = Helpers.GetPlayerNameWithoutId(name);
        enemyNameText.Color = PlayerColors.BrightColors[enemySwarmGroupController.UsedColorId];
        enemyPrestigeLevel.Init(killer);
        uiLeagueTeamMembership.Init(killer);
        enemyPrestigeLevel.SetAvatar(Avatars.Of(enemySwarmGroupController.HeroId, enemySwarmGroupController.UsedColorId));
        enemyStrength.SetSwarmStrength(boidCount, SwarmStrength.SwarmStrengthChangeType.None);
        enemyStrength.SetThreat(ownLevel: -1);
        enemySoldier.Picture = enemySwarmGroupController.SoldierFigure.Portrait;
        enemyBoidCount.Text = Phrase.Of($"{boidCount}");
        var skills = enemySwarmGroupController.GetActiveSkills();
        ShowSkill(enemySkillCard1, skills.ElementAtOrDefault(0)?.GetActiveSkillData());
        ShowSkill(enemySkillCard2, skills.ElementAtOrDefault(1)?.GetActiveSkillData());
        ShowSkill(enemyHeroSkillCard, enemySwarmGroupController.HeroSkillData);
        ShowPotion(BuffController.Instance?.GetBuffByID(enemySwarmGroupController.ActiveBuffId));
        potions.Init();
        var height = ColumnFoot + ButtonHeight + ColumnGap + (potions.IsShown ? potions.Element.Size.Y + ColumnGap : 0);
        uiShowEmojiReactionButtons.Element.Place = new(ColumnPlace - ColumnWidth / 2, height + UIEmojiReactionButton.Width / 2);
        reason.Text = why == LastBlow.Reason.Unknown ? "" : Texts.Get($"Tooltip.{why}");
        tip.TriggerTooltip(why);
        uiShowEmojiReactionButtons.Init(isInViewportEmoji: false);

        Stop(nameof(PlayAnimationSequence));
        Run(PlayAnimationSequence());
    }

    static void ShowSkill(CardFace face, ActiveSkillData? card)
    {
        face.IsActiveSelf = card != null;
        if (card == null)
            return;
        var pool = SpritePool.Instance;
        var isHero = card.Kind.BelongsToHero;
        face.Show(pool.GetSkillCardBackgroundSprite(card.SkillType),
            isHero ? pool.GetHeroSprite((Hero.HeroIds)card.SkillType) : pool.GetActiveSkillSprite(card.SkillType), card.Title);
        // Portraits have empty space around them, so they can be larger.
        if (isHero)
            face.Icon.Size = new(20);
        face.SetFrame(card.Stars);
        face.SetStars(card.Stars);
    }

    void ShowPotion(Buff? potion)
    {
        enemyPotionSkillCard.IsShown = potion != null;
        enemyPotionSkillCard.InitSkillCard(potion, setDummyAmount: true);
    }

    void KillTweens()
    {
        left.StopTweens();
        respawnButton.StopTweens();
        respawnButton.Caption.StopTweens();
    }

    void SetMovingObjectsToStartPosition()
    {
        (left.Place, left.Alpha) = (new(-StartPositionOffset, LeftHeight), 0);
        (respawnButton.Place, respawnButton.Alpha) = (new(ColumnPlace, -StartPositionOffset), 0);
        potions.Element.StopTweens();
        potions.Element.Alpha = 0;
    }

    void HideAndResetRespawnButton()
    {
        (respawnButton.IsUsable, count) = (false, 3);
        TellWay();
        var caption = respawnButton.Caption;
        (caption.FontSize, caption.Color, caption.LocalScale) = (SizeOfSeconds, Tone.Gold, Vector3.One);
    }

    IEnumerator<Wait> PlayAnimationSequence()
    {
        yield return Wait.Seconds(MoveInDuration);
        left.FadeTo(1, MoveInDuration);
        left.MoveTo(new Vector2(40, LeftHeight), MoveInDuration).Eased(Ease.OutSine);
        potions.Element.FadeTo(1, MoveInDuration);
        respawnButton.FadeTo(1, MoveInDuration);
        respawnButton.MoveTo(new Vector2(ColumnPlace, ColumnFoot), MoveInDuration).Eased(Ease.OutSine);
        yield return Wait.Seconds(1);
        for (; count > 0; count--)
        {
            TellWay();
            yield return Wait.Seconds(1);
        }
        (respawnButton.IsUsable, respawnButton.Caption.FontSize, respawnButton.Caption.Color) = (true, SizeOfWords, Color.White);
        TellWay();
        respawnButton.Caption.ScaleTo(1.2f, 1).Eased(Ease.InOutSine).ThereAndBack(Tween.Forever);
        if (SwarmGroupController.Instance?.AiVision is { Status: AiVision.AiStatus.On })
            ActionOnRespawnClicked();
    }

    /// <summary>Updates the remaining time and the button's text.</summary>
    void TellWay()
    {
        toldSeconds = SecondsOut;
        var time = toldSeconds is { } left ? Phrase.Of($"{left / 60}:{left % 60:00}") : Phrase.Of($"{count}");
        var (isOut, isUsable) = (toldSeconds != null, respawnButton.IsUsable);
        wait.IsActiveSelf = isOut || !isUsable;
        // Move the button's text to make room for the time.
        respawnButton.Caption.Place = new(0, wait.IsActiveSelf ? -14 : 5);
        wait.Text = isUsable ? Texts.Get("Panel.KilledBy.WaitFor", time) : Texts.Get("Panel.KilledBy.Wait");
        respawnButton.Caption.Text = !isUsable ? time : Texts.Get(isOut ? "Button.Watch" : "Button.Respawn");
    }

    void IFrame.Frame()
    {
        // Hide the panel while a window that was already open is in front of it.
        Element.Alpha = UIFeedbackController.Instance is { IsAnyFeedbackScreenOpen: true } ? 0 : 1;
        // The contest may end while the player is still reading.
        if (toldSeconds != SecondsOut)
            TellWay();
    }

    void ActionOnRespawnClicked() => GUIController.Instance?.StartRespawn();
}
