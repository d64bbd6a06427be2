namespace System.Runtime.CompilerServices;

// The compiler asks for this type when a record is declared, and netstandard2.0 lacks it.
static class IsExternalInit;
