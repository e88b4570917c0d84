namespace Skirmora.UI;

/// <summary>
/// A copy of a card that flies in an arc from one place to another, and then disappears. Call <see cref="InitSkillCard(ActiveSkillData, bool)"/>
/// first.
/// </summary>
public sealed class UIFlyingSkillCard : UISkillCard
{
    const float Growth = 1.5f;

    /// <summary>How far the arc bends to the side, in units.</summary>
    const float Bow = 0.15f * Canvas.ScreenHeight;

    protected override void Activated()
    {
        // Other cards listen for changes here. This one doesn't need to, because it soon disappears.
    }

    /// <summary>Shows a single card that isn't greyed out, regardless of how many the player has.</summary>
    public override void InitSkillCard(ActiveSkillData skillData, bool isInit)
    {
        base.InitSkillCard(skillData, isInit);
        Face.SetSpent(false);
        Face.SetStars(skillData.Stars);
        Face.HideAmount();
    }

    /// <param name="startPosition">In the coordinates of <see cref="SceneObject.Position"/>, like the end position.</param>
    public void PlayFlyingSkillCardAnimation(Vector3 startPosition, Vector3 endPosition, float flyingSkillCardMoveAnimationDuration)
    {
        var (start, end) = (Element.PlaceFor(startPosition), Element.PlaceFor(endPosition));
        var way = end - start;
        var aside = way == Vector2.Zero ? way : Bow * Vector2.Normalize(new(-way.Y, way.X));
        Element.ScaleTo(Growth, flyingSkillCardMoveAnimationDuration / 2).ThereAndBack();
        Element.MoveAlong([start, start + way / 2 + aside, end], flyingSkillCardMoveAnimationDuration).OnEnd(() => Element.Destroy());
    }
}
