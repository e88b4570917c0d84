using static Skirmora.Enums;

namespace Skirmora.UI;

// The actions of the buttons, depending on the occasion.
public sealed partial class CharacterDialog
{
    const int OptInDone = 162, OptOutDone = 161, LeastGoodRating = 4;

    public void ActionAccept()
    {
        switch (currentTrigger)
        {
            // Without a question, the button does the same as a tap anywhere else.
            case var _ when currentDialogLayout == DialogButtons.TapContinue:
            case DialogOccasion.Tutorial:
                ActionCloseDialog();
                break;
            case DialogOccasion.Notification:
                SetNotifications(true, OptInDone, DialogSpeaker.SoldierHappy);
                break;
            case DialogOccasion.CloudSave:
                SetCloudSave(true);
                break;
            case DialogOccasion.RatingStep1 when CurrentRating < LeastGoodRating:
                AppDialogController.Instance?.ShowRatingStep2Dialog();
                break;
            case DialogOccasion.RatingStep1 or DialogOccasion.RatingStep2:
                End();
                // Unhappy players are sent to the help page instead, if there is one.
                var (rating, help) = (Balancing.Instance.UrlRatingPage, Balancing.Instance.UrlHelpCenter);
                WebPage.Open(CurrentRating < LeastGoodRating && WebPage.IsPage(help) ? help : rating);
                break;
            default:
                Log.Warning($"Unhandled case for ActionAccept of Trigger '{currentTrigger}'");
                break;
        }
    }

    public void ActionReject()
    {
        switch (currentTrigger)
        {
            case DialogOccasion.Tutorial:
                End();
                UIFeedbackController.Instance?.Show<UISkipTutorial>();
                break;
            case DialogOccasion.Notification:
                SetNotifications(false, OptOutDone, DialogSpeaker.SoldierWorried);
                break;
            case DialogOccasion.CloudSave:
                SetCloudSave(false);
                break;
            case DialogOccasion.RatingStep1 or DialogOccasion.RatingStep2:
                End();
                break;
            default:
                Log.Warning($"Unhandled case for ActionReject of Trigger '{currentTrigger}'");
                break;
        }
    }

    void SetNotifications(bool isWanted, int nextDialog, DialogSpeaker speaker)
    {
        End();
        RemoteNotificationController.Instance?.ChangedNotificationSettings(isWanted);
        ShowAppDialog(nextDialog, DialogOccasion.Notification, speaker, DialogButtons.TapContinue);
    }

    void SetCloudSave(bool isWanted)
    {
        End();
        SaveController.Instance?.EnableCloudSave(isWanted);
    }

    void End()
    {
        AppDialogController.Instance?.IsAppDialogOpen = false;
        HideDialog();
    }

    public void ActionOnStar1Click() => Rate(1);
    public void ActionOnStar2Click() => Rate(2);
    public void ActionOnStar3Click() => Rate(3);
    public void ActionOnStar4Click() => Rate(4);
    public void ActionOnStar5Click() => Rate(5);

    void Rate(int rating)
    {
        CurrentRating = rating;
        foreach (var (place, star) in stars.Index())
            star.Picture = Pictures.Find(place < rating ? "star/full" : "star/empty");
    }
}
