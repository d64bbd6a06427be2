namespace Casolet.Serialization;

/// <param name="disableSerializeRef">Whether to throw an exception if an object occurs twice, instead of writing a reference.</param>
/// <param name="dontWriteNull">Has no effect.</param>
public readonly record struct SerializeOptions(bool disableSerializeRef = false, bool dontWriteNull = false);

public enum SerializeMethod { Binary, Json }
