namespace Skirmora.UI;

/// <summary>Fills the main screen, and enlarges everything on it if there is nothing beside it.</summary>
sealed class GrowingPart(float tallSize) : MainScreenPart
{
    public override void Arrange() => LocalScale = new(IsTall ? tallSize : 1);
}
