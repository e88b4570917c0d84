namespace Skirmora.Quillfen.Sound;

/// <summary>A list of pieces that is shuffled again each time all of them have been played.</summary>
sealed class Playlist(params SoundId[] pieces)
{
    int place;

    public SoundId Next()
    {
        if (place % pieces.Length == 0)
            Dice.Effects.Shuffle(pieces);
        return pieces[place++ % pieces.Length];
    }
}
