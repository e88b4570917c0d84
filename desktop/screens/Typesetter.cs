using FontStashSharp;
using FontStashSharp.Interfaces;
using Microsoft.Xna.Framework.Graphics;

namespace Skirmora.Desktop;

/// <summary>Typesets texts: breaks them into lines, makes them fit, and gives each letter its place.</summary>
sealed class Typesetter(GraphicsDevice device) : IFontStashRenderer2
{
    readonly Fonts fonts = new();
    List<SetText.Letter> letters = [];
    TextLine.Piece piece;
    bool isOutline;

    public SetText Set(SetText.Order order)
    {
        fonts.Tidy();
        var runs = order.IsPlain ? [new Run(order.Text)] : Run.Read(order.Text);
        var size = Math.Max(1, (int)MathF.Round(order.FontSize));
        var block = new TextBlock(fonts, order, runs, size);
        while (order.Fits && size > TextBlock.SmallestSize && !block.Fits(order.Room))
            block = new TextBlock(fonts, order, runs, --size);

        block = block.Balance(runs);
        letters = [];
        // Outlines come first, so that none covers a neighbouring letter.
        if (order.HasOutline)
            Place(block, order, asOutlines: true);
        Place(block, order, asOutlines: false);
        return new(order, letters);
    }

    /// <summary>The width of a text in one line, in pixels.</summary>
    public float Measure(string text, Font font, float size) => fonts.Find(font, Math.Max(1, (int)MathF.Round(size))).MeasureString(text).X;

    void Place(TextBlock block, SetText.Order order, bool asOutlines)
    {
        isOutline = asOutlines;
        var foot = (order.Room.Y - block.Height) * (1 - order.Align.Y) - block.Lines[0].Size * (EvenFont.LineHeight - EvenFont.Capitals);
        foreach (var line in block.Lines)
        {
            foot += line.Size * EvenFont.LineHeight;
            var x = MathF.Round((order.Room.X - line.Width) * order.Align.X);
            foreach (var next in line.Pieces)
            {
                piece = next;
                Draw(order.Font, new(x, MathF.Round(foot) - EvenFont.CapitalHeight(piece.Size)));
                x += piece.Advance;
            }
        }
    }

    void Draw(Font font, Vector2 place)
    {
        var letters = fonts.Find(font, piece.Size);
        if (!isOutline)
            letters.DrawText(this, piece.Text, place, Microsoft.Xna.Framework.Color.White);
        else
        {
            var room = fonts.OutlineRoom(piece.Size);
            letters.DrawText(this, piece.Text, place - new Vector2(room), Microsoft.Xna.Framework.Color.White,
                effect: FontSystemEffect.Stroked, effectAmount: room);
        }
    }

    GraphicsDevice IFontStashRenderer2.GraphicsDevice => device;

    /// <summary>Called by the font library for each letter. Instead of drawing it, this notes where it belongs.</summary>
    void IFontStashRenderer2.DrawQuad(Texture2D texture, ref VertexPositionColorTexture topLeft, ref VertexPositionColorTexture topRight,
        ref VertexPositionColorTexture bottomLeft, ref VertexPositionColorTexture bottomRight) =>
        letters.Add(new(texture, new(topLeft.Position.X, topLeft.Position.Y), new(bottomRight.Position.X, bottomRight.Position.Y),
            topLeft.TextureCoordinate.ToNumerics(), bottomRight.TextureCoordinate.ToNumerics(), isOutline, piece.Color));
}
