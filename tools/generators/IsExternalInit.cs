namespace System.Runtime.CompilerServices;

// The compiler needs this type for records, and netstandard2.0 doesn't contain it.
static class IsExternalInit;
