global using System.Numerics;
global using Emberhold.Core;
global using Emberhold.Engine;
