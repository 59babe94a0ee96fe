namespace Ridar;

/// <summary>Stands beside a <see cref="TieInDispatcher"/> and may hand on another source than the one that came.</summary>
public interface IDispatchInterceptor
{
    TieInDataSource? process(TieInDataSource? source);
}
