namespace Skirmora.UI;

/// <summary>
/// A minigame in which the player repairs a card with a hammer. The card was already repaired when the player paid for it, so leaving early has no
/// disadvantage.
/// </summary>
public sealed class GuiVideoMiniGameMenu : Widget, IScreen, IFrame
{
    const float AnvilHeight = 250, SecondsToAdmire = 1.4f;
    const int SparkCount = 14;

    /// <summary>How much health a hammer blow appears to restore: one of these values, at random. A worn-out card takes about 40 blows.</summary>
    static readonly float[] SkillHealthPool = [1, 1.75f, 2.5f, 3.25f, 4];

    static readonly Vector2 Raised = new(205, 330), Struck = new(46, 190);

    readonly Image shine = new("shine") { Place = new(0, 190), Size = new(1000, 1000), LocalScale = Vector3.Zero };
    readonly CardFace skillCard = new() { Place = new(0, 190) };
    readonly Caption skillCardHealthPercentageText = new("", 56) { Place = new(0, -52), Size = new(200, 70) };
    readonly Image hammer = new("anvil/hammer") { IsFigure = true, Size = Vector2.Zero };
    readonly Element sparksOrigin = new() { Place = Struck };
    readonly Image[] sparks = [.. Enumerable.Range(0, SparkCount).Select(_ => new Image("effect/spark/0") { Size = new(44, 44), Alpha = 0 })];
    readonly Vector2[] courses = new Vector2[SparkCount];
    readonly Caption pointer = new("", 40) { Anchor = Spot.Bottom, Place = new(0, 40), Size = new(1100, 60) };
    ActiveSkillData? card;
    float health;
    bool canStartBattle;

    bool IsWhole => health >= ActiveSkillData.MaxHealth;

    protected override Element Compose()
    {
        var anvil = new Element { Anchor = Spot.Bottom, Place = new(0, AnvilHeight) };
        anvil.Children.Add(shine);
        anvil.Children.Add(new Image("cutscene/anvil") { IsFigure = true, Size = Vector2.Zero, LocalScale = new(1.6f) });
        foreach (var part in (Element[])[skillCard, skillCardHealthPercentageText, sparksOrigin, hammer])
            anvil.Children.Add(part);
        foreach (var spark in sparks)
            sparksOrigin.Children.Add(spark);
        return new("anvil")
        {
            Stretch = Vector2.One,
            Children =
            {
                new SmithyWall(),
                new Image { Anchor = Spot.Bottom, Stretch = Vector2.UnitX, Size = new(0, 170), Color = Color.Of(0x2E2230) },
                new TallStage(1.3f) { Anchor = Spot.Bottom, Stretch = Vector2.One, Children = { anvil } },
                new Button { Stretch = Vector2.One, Color = Color.Clear, HasOwnSound = true, Confirms = true, OnPress = ActionOnReduceTapsToClose },
                new Image("ribbon/red") { Anchor = Spot.Top, Place = new(0, -30), Size = new(760, 124), Children = { new Caption("", 60) { Size = new(620, 80), Place = new(0, 12) }.Says("Anvil.Title") } },
                pointer.Says("Anvil.Hint"),
                new RoundButton("red", "mark/close") { Anchor = Spot.TopRight, Place = new(-34, -30), OnClick = ActionClose },
            },
        };
    }

    /// <param name="parameter">The card. Its repair has already been paid for.</param>
    /// <param name="parameter2">The card's health before the repair, and whether a battle follows.</param>
    public void InitScreen(object? parameter, object? parameter2)
    {
        card = parameter as ActiveSkillData;
        (health, canStartBattle) = parameter2 is (int before, bool isOnTheWay) ? (before, isOnTheWay) : (0, false);
        if (card == null)
            ActionClose();
        else
            ShowHealth();
        (hammer.Place, hammer.LocalAngle) = (Raised, -35);
        pointer.IsActiveSelf = true;
    }

    void ShowHealth()
    {
        var share = Math.Min(1, health / ActiveSkillData.MaxHealth);
        skillCard.Show(card!.SkillType, card.Title, card.Stars, 1, share);
        skillCard.HideAmount();
        var percent = (int)MathF.Round(100 * share);
        skillCardHealthPercentageText.Text = Helpers.WritePercent(percent);
        skillCardHealthPercentageText.Color = Balancing.Instance.SkillHealthTextColor[percent < 33 ? 0 : percent < 66 ? 1 : 2];
    }

    void IFrame.Frame()
    {
        if (Input.WentDown(Key.Space) && UIFeedbackController.Instance is not { IsAnyFeedbackScreenOpen: true })
            ActionOnReduceTapsToClose();
    }

    /// <summary>Strikes the card with the hammer.</summary>
    public void ActionOnReduceTapsToClose()
    {
        if (card == null || IsWhole)
            return;
        pointer.IsActiveSelf = false;
        health += Dice.Effects.Pick(SkillHealthPool);
        ShowHealth();
        Strike();
        if (IsWhole)
            Finish();
    }

    void Strike()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.AnvilTap);
        hammer.StopTweens();
        (hammer.Place, hammer.LocalAngle) = (Struck, 0);
        hammer.MoveTo(Raised, 0.18f).After(0.05f);
        hammer.TurnTo(-35, 0.18f).After(0.05f);
        skillCard.StopTweens();
        skillCard.LocalScale = Vector3.One;
        skillCard.PunchScale(0.08f, 0.15f);
        skillCard.Flash.StopTweens();
        skillCard.Flash.Color = Color.White.WithAlpha(0.7f);
        skillCard.Flash.TintTo(Color.White.WithAlpha(0), 0.2f);
        for (var i = 0; i < courses.Length; i++)
            courses[i] = new(Dice.Effects.Float(-420, 420), Dice.Effects.Float(120, 460));
        sparksOrigin.StopTweens();
        sparksOrigin.Tween(0, 1, 0.45f, ShowSparks).Eased(Ease.Linear);
    }

    /// <summary>Moves the sparks, which fly up from the anvil and fall down.</summary>
    void ShowSparks(float time)
    {
        for (var i = 0; i < sparks.Length; i++)
        {
            sparks[i].Alpha = time < 1 ? 1 - time * time : 0;
            sparks[i].Place = time * courses[i] - new Vector2(0, 420 * time * time);
        }
    }

    void Finish()
    {
        AudioLocator.GetAudio().PlaySound(SoundId.UpgradeFinished);
        AnalyticsController.Instance?.LogEvent("SkillCardRepaired", ("Type", $"{card!.SkillType}*{card.Stars}"));
        shine.ScaleTo(1, 0.5f).Eased(Ease.OutBack);
        After(SecondsToAdmire, ActionClose);
    }

    public void ActionClose()
    {
        Cancel(ActionClose);
        if (canStartBattle)
            NetworkController.Instance?.StartBattle();
        else
            MainUIController.Instance?.OpenScreen(GameScreen.SkillCardMenu, card);
    }
}
