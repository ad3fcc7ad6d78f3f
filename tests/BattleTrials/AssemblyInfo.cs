using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Battle.Tests")]
