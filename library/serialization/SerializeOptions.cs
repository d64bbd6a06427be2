namespace Casolet.Serialization;

/// <param name="disableSerializeRef">Whether to write objects without references. An object that occurs twice then causes an error.</param>
/// <param name="dontWriteNull">Has no effect.</param>
public readonly record struct SerializeOptions(bool disableSerializeRef = false, bool dontWriteNull = false);

public enum SerializeMethod { Binary, Json }
