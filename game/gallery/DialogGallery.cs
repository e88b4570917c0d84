/*
 * Registers scenes that open a character's dialog or play a cutscene. A scene creates its own
 * controller and attaches a cue to the controller's element; when the delay is over, the cue makes
 * the controller show something. The dialogs that differ only in index, occasion and speaker go
 * through the first AddDialog, which wraps them in an action for the second.
 */
using static Skirmora.Enums;

namespace Skirmora;

/// <summary>The dialogs of the characters, and the cutscenes.</summary>
static class DialogGallery
{
    public static void Fill()
    {
        foreach (var speaker in Enum.GetValues<DialogSpeaker>())
            AddDialog($"Dialog: {speaker}", CharacterDialog.NoIndex, DialogOccasion.AppStart, speaker);
        AddDialog("Dialog: name", CharacterDialog.NameNotSet, DialogOccasion.NameChange, DialogSpeaker.SoldierWorried);
        // Ignores the dialog it is given and goes through AppDialogController's shared instance
        // instead.
        AddDialog("Dialog: new server", _ => AppDialogController.Instance!.ShowCloudSaveDialog(), isOnline: true);
        AddDialog("Dialog: rating", dialog =>
        {
            dialog.ShowAppDialog(CharacterDialog.NoIndex, DialogOccasion.RatingStep1, DialogSpeaker.SoldierHappy, DialogButtons.TwoButtons);
            // Calls the handler of the fourth star right after the first step is shown, so the
            // scene goes on to what follows that click.
            dialog.ActionOnStar4Click();
        });
        AddCutscene("Cutscene: hero", GameScreen.Hero, Hero.HeroIds.Vikings_Teleporter);
        AddCutscene("Cutscene: no hero", GameScreen.Hero, Hero.HeroIds.None);
        AddCutscene("Cutscene: forge", GameScreen.Forge, Hero.HeroIds.None);
    }

    static void AddDialog(string name, int index, DialogOccasion occasion, DialogSpeaker speaker) =>
        AddDialog(name, dialog => dialog.ShowAppDialog(index, occasion, speaker, DialogButtons.TapContinue));

    static void AddDialog(string name, Action<CharacterDialog> speak, bool isOnline = false) => ScreenGallery.Add(name, () =>
    {
        var dialog = new CharacterDialog();
        if (isOnline)
            dialog.Element.Components.Add(new ShownServer());
        // With a simulated server, the cue has to wait until the server is reached, not just until
        // loading is over.
        dialog.Element.Components.Add(new Cue(isOnline ? ShownServer.SecondsUntilReached : ScreenGallery.SecondsUntilLoaded, () => speak(dialog)));
        return dialog;
    });

    static void AddCutscene(string name, GameScreen screen, Hero.HeroIds hero) => ScreenGallery.Add(name, () =>
    {
        var scenes = new CutsceneController();
        scenes.Element.Components.Add(new Cue(ScreenGallery.SecondsUntilLoaded, () =>
        {
            // The hero has to be set before the cutscene starts, as ShowCutscene is told the
            // screen but not the hero.
            ScreenGallery.Lead(hero);
            scenes.ShowCutscene(screen);
        }));
        return scenes;
    });
}
