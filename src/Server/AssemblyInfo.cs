using System.Runtime.CompilerServices;

[assembly: InternalsVisibleTo("Server.Tests")]
[assembly: InternalsVisibleTo("Benchmarks")]
[assembly: InternalsVisibleTo("BattleTrials")]
[assembly: InternalsVisibleTo("Workshop.Tests")]
