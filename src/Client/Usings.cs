global using Engine;
global using static Engine.Existence;
global using Common;
global using Map = System.Collections.Generic.Dictionary<string, object?>;
global using Reply = System.Action<Ridar.ServerRequest>;
