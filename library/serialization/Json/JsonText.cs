using System.Text;

namespace Casolet.Serialization;

/// <summary>The text that is being written.</summary>
sealed class JsonText
{
    readonly StringBuilder text = new(4096);

    public void Append(string part) => text.Append(part);

    /// <summary>Only quotation marks are masked.</summary>
    public void AppendQuoted(string part)
    {
        text.Append('"');
        text.Append(part.Replace("\"", "\\\""));
        text.Append('"');
    }

    public override string ToString() => text.ToString();
}
