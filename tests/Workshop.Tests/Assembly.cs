using Xunit.Sdk;
using Xunit.v3;

// Clock, scene and systems are shared by the whole process.
[assembly: Parallelization(Mode = ParallelMode.None)]
