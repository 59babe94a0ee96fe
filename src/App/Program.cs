Console.WriteLine("ZEMB: Ridar!");
