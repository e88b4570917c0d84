namespace Skirmora.Desktop;

/// <summary>A picture's file for the decoder. A false length in it could send that back again and again, so there is an end to the reading.</summary>
sealed class DecoderInput(byte[] file) : MemoryStream(file)
{
    // The decoder looks at the first bytes for each kind of picture, and then once through the whole file.
    int readsLeft = 2 * file.Length + 1000;

    public override int ReadByte() => --readsLeft >= 0 ? base.ReadByte() : throw new EndOfStreamException();

    public override int Read(byte[] buffer, int offset, int count) =>
        --readsLeft >= 0 ? base.Read(buffer, offset, count) : throw new EndOfStreamException();
}
