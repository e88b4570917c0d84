namespace Skirmora.Quillfen.Sound;

/// <summary>Pieces that are played in a new order each time round.</summary>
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
