using System.Text;

namespace Casolet.Serialization;

sealed class JsonStringBuilder
{
    readonly StringBuilder text = new(4096);

    public void Append(string part) => text.Append(part);

    /// <summary>Appends a string in quotation marks. Inside it, only quotation marks are escaped.</summary>
    public void AppendQuoted(string part)
    {
        text.Append('"');
        text.Append(part.Replace("\"", "\\\""));
        text.Append('"');
    }

    public override string ToString() => text.ToString();
}
