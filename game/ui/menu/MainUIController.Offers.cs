namespace Skirmora.UI;

// The offer for newcomers.
public sealed partial class MainUIController
{
    bool hasCheckedStarterPackage;

    /// <summary>Once a start, when the main screen has settled and nothing else covers it.</summary>
    IEnumerator<Wait> CheckStarterPackage()
    {
        const float untilSettled = 2;
        while (!hasCheckedStarterPackage && CurrentGameScreen == GameScreen.MainScreen)
        {
            yield return Wait.Seconds(untilSettled);
            if (!IsMainScreenFree)
                continue;
            hasCheckedStarterPackage = true;
            PlayerOfferController.Instance?.CheckStartPackageOffer();
        }
    }
}
