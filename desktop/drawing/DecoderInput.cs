namespace Skirmora.Desktop;

/// <summary>A picture's file for the decoder. A wrong length in the file could make the decoder read it over and over, so reading is limited.</summary>
sealed class DecoderInput(byte[] file) : MemoryStream(file)
{
    // The decoder looks at the first bytes once for each format, and then reads the whole file once.
    int readsLeft = 2 * file.Length + 1000;

    public override int ReadByte() => --readsLeft >= 0 ? base.ReadByte() : throw new EndOfStreamException();

    public override int Read(byte[] buffer, int offset, int count) =>
        --readsLeft >= 0 ? base.Read(buffer, offset, count) : throw new EndOfStreamException();
}
