namespace Skirmora.UI;

/// <summary>Fills the main screen, and enlarges its children if the screen is tall.</summary>
sealed class GrowingPart(float tallSize) : MainScreenPart
{
    public override void Arrange() => LocalScale = new(IsTall ? tallSize : 1);
}
