global using Common;
global using Engine;
global using Ridar;
global using Xunit;
global using static Engine.Existence;
global using Map = System.Collections.Generic.Dictionary<string, object?>;

// The engine has one scene and one clock for the process.
[assembly: Xunit.TestFramework(typeof(GameTests.Part))]
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
