namespace Skirmora.UI;

/// <summary>Fills the main screen, and grows with all that lies on it where nothing stands beside that.</summary>
sealed class GrowingPart(float tallSize) : MainScreenPart
{
    public override void Arrange() => LocalScale = new(IsTall ? tallSize : 1);
}
