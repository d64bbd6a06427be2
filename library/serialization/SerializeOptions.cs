namespace Casolet.Serialization;

/// <param name="disableSerializeRef">Writes no reference headers; an object that comes twice is then an error.</param>
/// <param name="dontWriteNull">Carried along, without effect.</param>
public readonly record struct SerializeOptions(bool disableSerializeRef = false, bool dontWriteNull = false);

public enum SerializeMethod { Binary, Json }
