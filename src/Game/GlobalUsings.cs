global using Emberhold.Core;
global using Emberhold.Engine;
global using System.Numerics;
